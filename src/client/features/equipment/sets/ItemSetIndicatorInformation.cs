using Engine;

/// <summary>Item sets that have just become usable, and a usable set while none is chosen.</summary>
public sealed class ItemSetIndicatorInformation() : IndicatorInformation(IndicatorTarget.ItemSet, E_CONTENT_TYPE.SET_EFFECT)
{
    /// <summary>So many pieces give a set's first bonus.</summary>
    public const int SmallestSet = 3;

    private readonly List<uint> m_NewItemSetIndexList = [];
    private bool m_IsItemSetSelectable;

    public XAction<ItemSetIndicatorInformation> OnItemSetSelectionStateChanged { get; } = new();
    public XAction<ItemSetData> OnNewItemSetActivated { get; } = new();

    private static CharacterObjectData.ItemSetInformation? Sets => CharacterManager.instance.GetSelectedCharacterObjectData()?.ItemSetInfo;

    /// <summary>How many pieces of the set the selected character has ever owned.</summary>
    public static int CountPieces(int setIndex) => Sets?.GetUsedCount(ItemSetDataTable.instance.GetSetItems(setIndex)) ?? 0;

    /// <summary>A set that the selected character could apply now, other than the one that it has applied; 0 for none. The tutorial about sets needs it.</summary>
    public static int FindApplicable() =>
        Sets is { } sets ? (int)sets.UsedSetIndices.Find(index => index != sets.SelectedSetIndex && CountPieces((int)index) >= SmallestSet) : 0;

    public bool HasNewItemSet() => m_NewItemSetIndexList.Count > 0;

    public bool IsNewItemSet(uint itemSetIndex) => m_NewItemSetIndexList.Contains(itemSetIndex);

    public void ClearNewItemSet()
    {
        m_NewItemSetIndexList.Clear();
        CheckIndicatorState();
    }

    public void CheckIndicatorState() =>
        SetIndicatorState((m_IsItemSetSelectable ? IndicatorState.Attention : IndicatorState.No) | (HasNewItemSet() ? IndicatorState.New : IndicatorState.No));

    /// <summary>A piece of the set has just been registered.</summary>
    public void CheckItemSetData(ItemSetData set)
    {
        if (Sets is not { } sets)
            return;

        if (CountPieces(set.Index) == SmallestSet)
        {
            if (!sets.UsedSetIndices.Contains((uint)set.Index))
                sets.UsedSetIndices.Add((uint)set.Index);
            m_NewItemSetIndexList.Add((uint)set.Index);
            if (!IsContentLimited)
            {
                UI_SetEffectBanner.Show<UI_NewSetEffect>(set.Index);
                OnNewItemSetActivated.DoEach(set);
            }
        }
        PrepareItemSetSelection();
    }

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        CharacterManager.instance.OnCharacterSetItemChanged.Add(OnCharacterSetItemChanged);
        m_NewItemSetIndexList.Clear();
        PrepareItemSetSelection();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        if (CharacterManager.instance.Exists())
            CharacterManager.instance.OnCharacterSetItemChanged.Remove(OnCharacterSetItemChanged);
    }

    /// <summary>A set that became usable while the content was locked is announced when it opens.</summary>
    public override void OnContentLimitUpdated(ContentLimitInformation contentLimitInformation)
    {
        base.OnContentLimitUpdated(contentLimitInformation);
        m_NewItemSetIndexList.RemoveAll(static index => ItemSetDataTable.instance.GetSetItem((int)index) is null);
        PrepareItemSetSelection();
        for (var i = m_NewItemSetIndexList.Count - 1; i >= 0 && !IsContentLimited; i--)
            OnNewItemSetActivated.DoEach(ItemSetDataTable.instance.GetSetItem((int)m_NewItemSetIndexList[i])!);
    }

    private void OnCharacterSetItemChanged(CharacterObjectData character) => PrepareItemSetSelection();

    private void PrepareItemSetSelection()
    {
        m_IsItemSetSelectable = false;
        if (!IsContentLimited && CharacterObjectData is not null && Sets is { } sets && sets.UsedSetIndices.Exists(static index => CountPieces((int)index) >= SmallestSet))
        {
            m_IsItemSetSelectable = ItemSetDataTable.instance.GetSetItem((int)sets.SelectedSetIndex) is null;
            OnItemSetSelectionStateChanged.DoEach(this);
        }
        CheckIndicatorState();
    }
}
