public partial class IndunManager : Singleton<IndunManager>
{
    public DungeonProgressState DungeonState { get; set; }
    public IndunEntryType LastEntryType { get; set; }
    /// <summary>
    /// Readable from outside, but set from within the class.
    /// </summary>
    public SceneData.SceneType LastEntryMapType { get; private set; }

    /// <summary>
    /// Starts as true, so until something sets it the last entry counts as one through a portal.
    /// </summary>
    public bool IsLastEntryPortal { get; set; } = true;
    public bool IsCallByQuestUI { get; set; }
    public bool IsAttributeDungeon { get; private set; }
    public bool IsHolyDungeon { get; private set; }
    public bool IsEventDungeon { get; private set; }

    public void Reserve_IndunInfo_OpenDungeonEnterUI(int mapIndex, MapObjectData? portal) { }

    public void Reserve_IndunInfo_OpenEventDungeonUIPage() { }

    /// <summary>
    /// Gives null for every index, so a caller has to cope with a map that has no attribute rule.
    /// </summary>
    public IndunRuleData? GetAttributeIndunRuleWithIndex(int mapIndex) => null;

    public FIELD_STATE GenocideDungeonFieldState { get; set; }

    /// <summary>
    /// Created with the manager and never replaced, so handlers stay registered for as long as the
    /// manager lives.
    /// </summary>
    public XAction<DungeonProgressState> OnDungeonStateChanged { get; } = new();

    public int RefMapIndex => 0;
    public float GenocideDungeonReviveCoolTime => 0;
    /// <summary>
    /// Answers NONE whatever the character, so callers need a branch for a character without a
    /// realm.
    /// </summary>
    public E_REALM GetGenocideDungeonRealmAsTeam(CharacterObject character) => E_REALM.NONE;

    public void ShowGenocideGuidePopup(string message) { }

    public void OnClick_MenuEliteDungeon() => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.ELITE_DUNGEON);

    public void Reserve_IndunInfo_OpenDungeonUIPage() { }

    public void Reserve_IndunInfo_OpenPartyRaidDungeonUIPage() { }

    public bool IsWaitingForIndunInfo => false;

    public void Reserve_IndunInfo_OpenDungeonEnterUI_ByQuest(int mapIndex) { }
}
