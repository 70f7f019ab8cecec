/*
 * Shows a scrolling tab bar on its own and tabs with pages below them. The selected indexes are
 * kept here and passed back in, independent of each other.
 */
import { useState } from 'react'
import { TabBar } from '../ui/tabs/TabBar'
import { TabPages } from '../ui/tabs/TabPages'
import { Section } from './Section'
import styles from './WidgetsPage.module.css'

const kinds = ['意向客户', '待外访客户', '成交客户', '无效客户']
const courses = ['全部', '合同纠纷', '劳动争议', '婚姻家事', '公司治理', '知识产权', '房产']

export function TabWidgets() {
  const [kind, setKind] = useState(0)
  // Starts at the second tab, to show a selection away from the edge.
  const [course, setCourse] = useState(1)
  return (
    <Section title="标签栏">
      <TabBar tabs={courses} index={course} onChange={setCourse} scrolls />
      <div className={styles.pages}>
        <TabPages tabs={kinds} index={kind} onChange={setKind} page={(index) => <div className={styles.pageText}>{kinds[index]}</div>} />
      </div>
    </Section>
  )
}
