import { type AsyncComponentLoader, type Component, defineAsyncComponent } from 'vue'

/** In ms. Each further try waits that much longer. */
const PAUSE = 2000

/** A part that comes by itself, once what matters more is there. Nobody taps for it and could try again, so what the network has failed to bring is asked for anew. */
export const latePart = <Part extends Component>(loader: AsyncComponentLoader<Part>, meanwhile?: Component) =>
  defineAsyncComponent({ loader, loadingComponent: meanwhile, delay: 0, onError: (_error, retry, _fail, tries) => void setTimeout(retry, PAUSE * tries) })
