public partial class SpecialPackageManager : Singleton<SpecialPackageManager>
{
    public void IndicatorUpdateGrowth() { }

    /// <summary>
    /// Neither infos nor count is read, so the two need not agree and a null array has no effect.
    /// </summary>
    public void UpdateGrowPackageInformations(GrowthPackageRecvInfo[] infos, int count) { }

    public void UpdateUltimatePackageInfomations(int productIndex, int[] slots, int recvCount) { }

    public void UpdateQuestPackageInfomations(int productIndex, int lastRecvIndex) { }

    public void IndicatorUpdateQuest() { }
}
