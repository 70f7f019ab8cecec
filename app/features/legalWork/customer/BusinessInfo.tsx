import type { ImUserDetail2Company } from '../../../records/chatCustomers'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { ImageVideoPreview } from '../../../ui/media/ImageVideoPreview'
import styles from './BusinessInfo.module.css'
import { Fact, Facts, formatRegion } from './Facts'

export function BusinessInfo({ company }: { company: ImUserDetail2Company }) {
  const { resource } = company
  return (
    <>
      {resource && (
        <button
          type="button"
          className={styles.license}
          onClick={() => ImageVideoPreview.openPreview([resource], 0, { longPressSave: false })}
        >
          营业执照
          <QLYNetworkImage url={resource} width="100%" height={120} borderRadius={8} />
        </button>
      )}
      <Facts>
        <Fact label="公司全称" value={company.companyName} />
        <Fact label="社会信用代码" value={company.creditCode} />
        <Fact label="法人" value={company.legalPerson} />
        <Fact label="所属行业" value={company.industryName} />
        <Fact label="人员规模" value={company.scaleName} />
        <Fact label="所在地" value={formatRegion(company)} />
        <Fact label="经营范围" value={company.businessScope} />
        <Fact label="负责人" value={company.principal} />
        <Fact label="手机号" value={company.principalMobile} />
      </Facts>
    </>
  )
}
