import './later.css'
import 'virtual:icons/later.css'
