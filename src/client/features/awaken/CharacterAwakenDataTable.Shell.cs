public partial class CharacterAwakenDataTable : Singleton<CharacterAwakenDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for each class, so callers need a path without an awakening row.
    /// </summary>
    public CharacterAwakenData? GetItemFromPool(int characterIndex) => null;
}

public partial class CharacterAwakenData
{
    public int[] ShowContentPopupIndex { get; set; } = [];

    public AwakenJobState GetAwakenJobState() => AwakenJobState.None;

    /// <summary>
    /// A new empty list at each call, so a caller can loop over it unchecked or add to it without
    /// affecting others.
    /// </summary>
    public List<RewardItem> GetRewardItems() => [];
}

public enum AwakenJobState
{
    None = 0,
    CanAwakening = 1,
}
