/// <summary>The character's learned recipes and running crafts, and the item that he is choosing for a conversion.</summary>
public sealed class CraftInformation
{
    /// <summary>Null before the first list, whose recipes are no news.</summary>
    private HashSet<int>? m_CharacterCraft;
    private CraftingItem[] m_CraftItemCondition = [];

    public XAction OnCraftConditionChanged { get; } = new();
    public XAction OnCharacterCraftUpdate { get; } = new();

    public int SelectedCraftDataIndex { get; set; }
    public uint SelectedConvertItemIndex { get; set; }
    public E_ATTRIBUTE_OPTION_TYPE SelectedConvertItemAttribute { get; set; }
    public ItemClient? SelectedItem { get; set; }

    /// <summary>
    /// False before the first list. CraftData.IsLearned asks here only for recipes with CraftLearn
    /// set.
    /// </summary>
    public bool IsCharacterCraftAtCraftIndex(int craftIndex) => m_CharacterCraft?.Contains(craftIndex) ?? false;

    public bool IsCraftConditionAtCraftIndex(int craftIndex) => GetCraftingItemAtCraftIndex(craftIndex) is not null;

    /// <summary>
    /// Null when the recipe is not running; IsRunning then gives false and TimeLeft zero.
    /// </summary>
    public CraftingItem? GetCraftingItemAtCraftIndex(int craftIndex)
    {
        foreach (var running in m_CraftItemCondition)
        {
            if (running.craftDesignIndex == craftIndex)
                return running;
        }
        return null;
    }

    public void OnSC_CharacterCraft(SC_CharacterCraft notice)
    {
        // Must be read before the set is created below, or the first list would be reported as
        // news.
        var isFirst = m_CharacterCraft is null;
        m_CharacterCraft ??= [];
        foreach (var design in notice.activatedCraftDesigns)
        {
            // Add returns false for a recipe already known, so a repeated notice does not make it
            // new again.
            if (m_CharacterCraft.Add(design.craftDesignIndex) && !isFirst)
                IndicatorManager.CraftIndicatorInformation.AddNewReward(design.craftDesignIndex);
        }
        // Done after the additions, so an index in both arrays ends up as not learned.
        m_CharacterCraft.ExceptWith(notice.deactivatedCraftDesigns);
        OnCharacterCraftUpdate.DoEach();
    }

    public void OnSC_CraftItemCondition(SC_CraftItemCondition notice)
    {
        // The notice replaces the whole list, so a craft that it leaves out no longer counts as
        // running.
        m_CraftItemCondition = notice.progressedCraftingDesigns;
        OnCraftConditionChanged.DoEach();
    }

    /// <summary>
    /// Null instead of an empty set makes the next list count as the first again. Neither event is
    /// raised.
    /// </summary>
    public void Clear()
    {
        (m_CharacterCraft, m_CraftItemCondition) = (null, []);
        (SelectedCraftDataIndex, SelectedConvertItemIndex, SelectedItem) = (0, 0, null);
    }
}
