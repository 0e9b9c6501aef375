public partial class CharacterAwakenDataTable : Singleton<CharacterAwakenDataTable>, ITable
{
    public void LoadPool() { }

    public CharacterAwakenData? GetItemFromPool(int characterIndex) => null;
}

public partial class CharacterAwakenData
{
    public int[] ShowContentPopupIndex { get; set; } = [];

    public List<RewardItem> GetRewardItems() => [];
}
