using System.Collections;
using System.Numerics;
using Engine;

/// <summary>The way into every dungeon. It remembers how the last one was entered, for the join and for the way back to the field.</summary>
public sealed partial class IndunManager : Singleton<IndunManager>
{
    /// <summary>The tab last chosen in the list of dungeons.</summary>
    public int m_singleDifficulty;
    public bool IsEventDungeon;

    public XAction<DungeonProgressState> OnDungeonStateChangedEvent { get; } = new();

    public DungeonProgressState DungeonState
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnDungeonStateChangedEvent.DoEach(value);
        }
    }

    public IndunEntryType LastEntryType { get; set; }

    /// <summary>The entry to repeat after tickets were bought.</summary>
    public IndunEntryType ShopEntryType { get; set; }

    public IndunEnterMethod IsLastEntryPortal { get; set; } = IndunEnterMethod.BY_GAMEFIELD_PORTAL;

    public SceneData.SceneType LastEntryMapType { get; set; }

    /// <summary>The player helps out in answer to a call in the chat.</summary>
    public bool IsChatSupport { get; set; }

    /// <summary>The dungeon was entered for a quest. Despite the name, its result then offers no retry.</summary>
    public bool isRetryButtonActive { get; set; }

    public bool IsAttributeDungeon { get; set; }

    public bool IsHolyDungeon { get; set; }

    public bool IsCallByQuestUI { get; set; }

    public bool CheckIsAttributeDungeonWithIndex(int mapIndex) => GetAttributeIndunRuleWithIndex(mapIndex) is not null;

    public IndunRuleData? GetAttributeIndunRuleWithIndex(int mapIndex)
    {
        var rule = RuleOf(mapIndex);
        if (rule is null)
            CrashReporter.instance.Log($"indunRuleData for MapIndex {mapIndex} doesn't exist.");
        return rule?.IndunType == IndunTypes.Party ? rule : null;
    }

    /// <summary>Closes a screen when the player has walked away from a place.</summary>
    public IEnumerator CO_WaitForDistanceUI(UIBase ui, Vector3 position, float distance, Action? callback)
    {
        yield return new WaitForDistance(ui, CharacterManager.instance.Player, position, distance);
        if (!ui.Exists())
            yield break;
        UIManager.instance.Delete(ui.uiFrame);
        callback?.Invoke();
    }

    private static IndunRuleData? RuleOf(int mapIndex) => IndunRuleDataTable.instance.GetItemFromPool(mapIndex);
}
