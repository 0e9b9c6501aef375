/// <summary>Every dungeon is entered through it.</summary>
public partial class IndunManager : Singleton<IndunManager>
{
    public DungeonProgressState DungeonState { get; set; }
    public IndunEntryType LastEntryType { get; set; }
    public SceneData.SceneType LastEntryMapType { get; private set; }

    /// <summary>The player entered by a portal of the field, not by a menu.</summary>
    public bool IsLastEntryPortal { get; set; }
    public bool IsCallByQuestUI { get; set; }
    public bool IsAttributeDungeon { get; private set; }
    public bool IsHolyDungeon { get; private set; }
    public bool IsEventDungeon { get; private set; }

    /// <summary>The next news of a dungeon opens its entry.</summary>
    public void Reserve_IndunInfo_OpenDungeonEnterUI(int mapIndex, MapObjectData? portal) { }

    public void Reserve_IndunInfo_OpenEventDungeonUIPage() { }

    /// <summary>The rules of an attribute dungeon; null for any other scene.</summary>
    public IndunRuleData? GetAttributeIndunRuleWithIndex(int mapIndex) => null;
}
