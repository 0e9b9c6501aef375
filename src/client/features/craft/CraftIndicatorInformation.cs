/// <summary>Recipes that could be started now, and those that were just learned.</summary>
public sealed class CraftIndicatorInformation() : IndicatorInformation(IndicatorTarget.Craft, E_CONTENT_TYPE.CRAFT)
{
    /// <summary>
    /// Both hold recipe indexes. The first is built anew by each PrepareHasReward; the second only
    /// gathers, until ClearNewReward or the login of another character empties it.
    /// </summary>
    private readonly HashSet<int> m_HasRewardIndexList = [], m_NewRewardIndexList = [];

    /// <summary>Whose recipes they are. What he has not seen yet is still new when he comes back.</summary>
    private long m_Owner;

    /// <summary>The recipes were looked through anew.</summary>
    public XAction OnNeedToCheckHasRewardTab { get; } = new();

    /// <summary>For one craft, without sealed items.</summary>
    public static bool IsMaterialComplete(CraftData recipe) => recipe.Materials.TrueForAll(material => material.Info.Amount <=
        (material.Info.Type == E_REWARD_TYPE.REWARD_CHARACTER_ITEM
            ? UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetConvertItems(material.ItemIndex, recipe.Index, recipe.TargetAttribute).Count
            : material.Held));

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // Compared before m_Owner is overwritten: afterwards both numbers would be equal, and one
        // character's news would pass to the next.
        if (m_Owner != characterObjectData.CharacterNumber)
            m_NewRewardIndexList.Clear();
        m_Owner = characterObjectData.CharacterNumber;
        // The check depends on running crafts, learned recipes, items and currencies, and each has
        // its trigger here. A new condition in PrepareHasReward needs one too, or the indicator
        // would go stale.
        WhileLoggedIn.Add(UserDataStorage.CraftInfo.Value.OnCraftConditionChanged, PrepareHasReward);
        WhileLoggedIn.Add(UserDataStorage.CraftInfo.Value.OnCharacterCraftUpdate, PrepareHasReward);
        WhileLoggedIn.Add(PacketFlow_Item.OnItemLevelup, _ => PrepareHasReward());
        WhileLoggedIn.Listen(AccountInformation.CurrencyUpdateFlag.All, PrepareHasReward);
        WhileLoggedIn.Bind(UserDataStorage.ItemInventoryInfo, (_, _) => PrepareHasReward());
    }

    /// <summary>
    /// Answers from the last PrepareHasReward, not from what the player holds at this moment.
    /// </summary>
    public bool IsReward(int designIndex) => m_HasRewardIndexList.Contains(designIndex);

    public bool IsNewReward(int designIndex) => m_NewRewardIndexList.Contains(designIndex);

    /// <summary>
    /// False for a tab without IsNotice, since PrepareHasReward does not collect its recipes.
    /// HasNewRewardTab has no such limit.
    /// </summary>
    public bool HasRewardTab(int tabIndex) => CraftDataTable.instance.GetItemsAtTabIndex(tabIndex).Any(recipe => IsReward(recipe.Index));

    public bool HasNewRewardTab(int tabIndex) => CraftDataTable.instance.GetItemsAtTabIndex(tabIndex).Any(recipe => IsNewReward(recipe.Index));

    /// <summary>
    /// Leaves the indicator as it is. OnSC_CharacterCraft raises OnCharacterCraftUpdate after its
    /// additions, and PrepareHasReward then refreshes the indicator once for all of them.
    /// </summary>
    public void AddNewReward(int designIndex) => m_NewRewardIndexList.Add(designIndex);

    public void ClearNewReward()
    {
        m_NewRewardIndexList.Clear();
        CheckIndicatorState();
    }

    /// <summary>
    /// The states are combined as flags, so Attention and New can show together, and clearing the
    /// news leaves Attention standing.
    /// </summary>
    private void CheckIndicatorState() => SetIndicatorState(
        (m_HasRewardIndexList.Count > 0 ? IndicatorState.Attention : IndicatorState.No) | (m_NewRewardIndexList.Count > 0 ? IndicatorState.New : IndicatorState.No));

    /// <summary>
    /// Recipes of type Convert count even when not learned; those of other types must pass
    /// IsLearned. A running recipe is left out, whatever the materials.
    /// </summary>
    private void PrepareHasReward()
    {
        m_HasRewardIndexList.Clear();
        m_HasRewardIndexList.UnionWith(
            from tab in CraftTabDataTable.instance.GetAll()
            where tab.IsNotice
            from recipe in CraftDataTable.instance.GetItemsAtTabIndex(tab.Index)
            where !recipe.IsRunning && (recipe.IsLearned || recipe.CraftType == CraftTabType.Convert) && IsMaterialComplete(recipe)
            select recipe.Index);
        CheckIndicatorState();
        // Comes last, so that listeners asking IsReward or HasRewardTab already get the new set.
        OnNeedToCheckHasRewardTab.DoEach();
    }
}
