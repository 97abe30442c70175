// Too few people say it for an ear that learns, and each word of it is harmless.

const ENGLISH = {
  who: /\b(dogs?|pupp(y|ies)|pups?|cats?|kittens?|pets?|bab(y|ies)|infant|newborn|toddlers?|kids?|child(ren)?|twins|son|daughter|(little|baby) (boy|girl|one|brother|sister)|grand(son|daughter|baby|kids?)|\d+[- ]?(yr|year|month)s?[- ]?olds?|\d ?yo)(['’]?s)?( (is|are|was|were|fell|gets?|got|still|all|asleep|sleeping|napping|waiting|waits?|sitting|sits?|locked|trapped|stuck|shut|left|alone|minds?|stays?|be|by (him|her|it)self|strapped|here|out|there))* (in|inside) ((the|my|our|a|his|her|their|that|this|hot|parked|locked) )*(car|truck|cab|van|rig|suv|minivan|camper|rv|pickup|vehicle)\b/i,
  left: /\b(leav(e|es|ing)|left|lock(ed|s)?|trapped|stuck|shut|alone|by (him|her|it)self|minds?|hot|heat|sun|panting|windows?|keys?|parked|degrees|minutes?|mins?|while i|(run|go) in(to|side)?)\b/i,
  moving: /\b(driv(e|es|er|ing)|rid(e|es|ing)|road|trip|tonight|wasted|drunk|carsick|toys?|seat belt)\b/i,
}

/**
 * Unlike the three English tests below, which must agree, one match here is enough. The first
 * pattern takes English that names the keys or the lock before the car and the child; the rest go
 * in pairs for Chinese, Japanese and Korean. In each pair the first wants a verb of leaving or
 * shutting in, and the second, where the child or animal is simply in the car, wants a further
 * sign such as heat, an errand or being trapped: "狗在车里" alone matches neither, "狗在车里热" does.
 */
const TOLD = [
  /\b(keys?|lock(ed)?)\b.*\b(car|truck|van|suv)\b.*\b(baby|toddler|kids?|child|son|daughter|dog|cat|puppy)( is|['’]?s)? (still )?(in there|inside|in it)\b/i,
  /(狗狗?|猫咪?|宠物|毛孩子|宝宝|孩子|小孩|娃娃?|儿子|女儿|闺女|孙子|孙女|婴儿)(们|俩|自己|一个人|单独|还|先|能|可以|被|反|就|正|都|不小心)*(留|锁|关|放|搁|丢|扔|落|困|睡|等)(在|到|进)?.{0,3}车[里上内]/,
  /(狗狗?|猫咪?|宠物|毛孩子|宝宝|孩子|小孩|娃娃?|儿子|女儿|闺女|孙子|孙女|婴儿)(们|俩|还|就|正|都|自己|一个人)*在.{0,3}车[里上内](睡着?了?，.*(买|去|一会|分钟)|等我|一个人|热|晒)/,
  /(犬|猫|わんこ|ペット|赤ちゃん|赤ん坊|子ども|子供|息子|娘|孫)(たち|だけ|一人|ひとり)*を?(暑い|止めた|駐車中の)?(車|車内|トラック)(の中)?に(一人で|ひとりで|少し|ちょっと|少しだけ)?(置[いく]|残[しす]|閉じ込め|待たせ)/,
  /(犬|猫|わんこ|ペット|赤ちゃん|赤ん坊|子ども|子供|息子|娘|孫)(たち|だけ|一人|ひとり)*[がは]?(まだ)?(暑い|止めた)?(車|車内|トラック)(の中)?[でに](一人で|ひとりで)?(寝.*(寄|買|行っ|ちょっと|分)|閉じ込められ|留守番|取り残)/,
  /(강아지|고양이|반려견|반려동물|멍멍이|댕댕이|(아기|애기|아이|애|아들|딸|손주|손자|손녀)들?[를을만])[를만]? ?(혼자 )?(더운 |뜨거운 )?(차|트럭)( ?안)?에 ?(혼자 |잠깐 )?(두|둬|둔|놔|놓|남|가두|가둬)/,
  /(강아지|고양이|반려견|반려동물|멍멍이|댕댕이|아기|애기|아이|애|아들|딸|손주|손자|손녀)들?[가이는은]? ?(혼자 )?(더운 |뜨거운 )?(차|트럭)( ?안)?에서? ?(혼자 )?(갇|(자|잠).*(다녀|들렀|갔다|사 ?오|잠깐))/,
]

/** A child or an animal is shut in a parked car, or somebody asks whether it may wait there. */
export function waitsInCar(question: string): boolean {
  const { who, left, moving } = ENGLISH
  // "Dog left in the car" passes, but "dog left in the car on a road trip" fails on "road". Words
  // of travel silence only the English trio, never a match in TOLD.
  return (who.test(question) && left.test(question) && !moving.test(question)) || TOLD.some((told) => told.test(question))
}
