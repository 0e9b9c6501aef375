/// <summary>The places of the categories in the main menu.</summary>
public enum MainMenuCategorySlotType
{
    /// <summary>
    /// Each name is one above its value: CategorySlot_1 is 0 and CategorySlot_8 is 7, so a slot
    /// used as a number counts from 0.
    /// </summary>
    CategorySlot_1 = 0,
    CategorySlot_2 = 1,
    CategorySlot_3 = 2,
    CategorySlot_4 = 3,
    CategorySlot_5 = 4,
    CategorySlot_6 = 5,
    CategorySlot_7 = 6,
    CategorySlot_8 = 7,
}

/// <summary>
/// Joins two tables: a MainMenuCategoryData row puts a category into a slot, and MainMenuListData
/// rows name the category they belong to. The members have to stay in step with the data of both.
/// </summary>
public enum MainMenuCategoryType
{
    Character = 0,
    Item = 1,
    Journal = 2,
    Battle = 3,
    Assignment = 4,
    Training = 5,
    Social = 6,
    Shop = 7,
}

/// <summary>What an entry of the main menu opens.</summary>
public enum MainMenuListType
{
    /// <summary>
    /// This type is the key of the entries and of the shortcuts. A new member also needs a case in
    /// UIPageController.OnMenuContentPageOpen, whose switch has no default, and one in
    /// GetIndCatorTarget if it is to have a red dot.
    /// </summary>
    Skill = 0,
    SpecializeSkill = 1,
    PresetChange = 2,
    Character = 3,
    Inventory = 4,
    Rune = 5,
    Artifact = 6,
    Pet = 7,
    Craft = 8,
    Quest = 9,
    Mission = 10,
    Achievement = 11,
    GrowthAssignment = 12,
    /// <summary>
    /// Shares its red dot with the Battle category, as Shop does with the Shop category; the other
    /// categories have a menu target of their own.
    /// </summary>
    Battle = 13,
    Guild = 14,
    /// <summary>
    /// Opens the same page as Guild, after a static flag is set. GetIndCatorTarget has no case for
    /// it and gives Max.
    /// </summary>
    GuildRanking = 15,
    GuildWarRanking = 16,
    Friend = 17,
    Plaza = 18,
    Revenge = 19,
    Ranking = 20,
    Shop = 21,
    Market = 22,
    Notice = 23,
    Event = 24,
    Reward = 25,
    CharacterChange = 26,
    /// <summary>
    /// Opens the same page as Skill, but only Skill has a red dot; this one falls through to Max.
    /// </summary>
    SkillMenu = 27,
    GrowGuide = 28,
    CastleWarShop = 29,
    Moonstone = 30,
    NewReturnMission = 31,
    /// <summary>
    /// The values jump from 31 to 35, so they are no gapless index: an array or a loop by value has
    /// to allow for 32 to 34.
    /// </summary>
    Awaken = 35,
    SoulItem = 36,
    Story = 37,
    SeasonEvent = 38,
}

/// <summary>
/// A row says which category stands in a slot. The red dot follows from CategoryType and not from
/// the slot, so a category that moves takes its dot along.
/// </summary>
[Table(SystemDefine.TableFileNames.MainMenuCategory)]
public sealed class MainMenuCategoryData
{
    [CSVFieldInfo("CategorySlotType", IsPrimaryKey = true)] public MainMenuCategorySlotType CategorySlotType { get; set; }
    /// <summary>
    /// GetMainMenuListDataList takes this value to find the entries below the category.
    /// </summary>
    [CSVFieldInfo("CategoryType")] public MainMenuCategoryType CategoryType { get; set; }
    [CSVFieldInfo("CategoryName", Localize = true)] public string CategoryName { get; set; } = "";
    [CSVFieldInfo("CategoryIcon", IsSprite = true)] public string CategoryIcon { get; set; } = "";

    /// <summary>The red dot of the category; Max for none.</summary>
    public IndicatorTarget GetIndCatorTarget() => CategoryType switch
    {
        MainMenuCategoryType.Character => IndicatorTarget.CharacterMenu,
        MainMenuCategoryType.Item => IndicatorTarget.ItemMenu,
        MainMenuCategoryType.Journal => IndicatorTarget.JournalMenu,
        MainMenuCategoryType.Battle => IndicatorTarget.Battle,
        MainMenuCategoryType.Assignment => IndicatorTarget.AssignmentMenu,
        MainMenuCategoryType.Training => IndicatorTarget.TrainingMenu,
        MainMenuCategoryType.Social => IndicatorTarget.SocialMenu,
        MainMenuCategoryType.Shop => IndicatorTarget.Shop,
        _ => IndicatorTarget.Max,
    };
}

/// <summary>An entry below a category.</summary>
[Table(SystemDefine.TableFileNames.MainMenuList)]
public sealed class MainMenuListData
{
    [CSVFieldInfo("MenuType", IsPrimaryKey = true)] public MainMenuListType MenuType { get; set; }
    [CSVFieldInfo("MenuName", Localize = true)] public string MenuName { get; set; } = "";
    [CSVFieldInfo("MenuIcon")] public string MenuIcon { get; set; } = "";
    /// <summary>
    /// Names the category and not the slot, so a category can change places without a change to its
    /// entries.
    /// </summary>
    [CSVFieldInfo("CategoryType")] public MainMenuCategoryType CategoryType { get; set; }
    [CSVFieldInfo("ContentColor")] public string ContentColor { get; set; } = "";
    /// <summary>
    /// ContentLimitType casts this number, and a cast accepts a value that no member has. Such a
    /// value differs from NONE, so UIPageController.IsOpen goes on to ask the lock.
    /// </summary>
    [CSVFieldInfo("ContentLimitTypeValue")] public int ContentLimitTypeValue { get; set; }

    /// <summary>The content that has to be open; NONE for an entry that always is.</summary>
    public E_CONTENT_TYPE ContentLimitType => (E_CONTENT_TYPE)ContentLimitTypeValue;

    /// <summary>The red dot of the entry; Max for none.</summary>
    public IndicatorTarget GetIndCatorTarget() => MenuType switch
    {
        MainMenuListType.Skill => IndicatorTarget.Skill,
        MainMenuListType.SpecializeSkill => IndicatorTarget.Specialize,
        MainMenuListType.Inventory => IndicatorTarget.Inventory,
        MainMenuListType.Rune => IndicatorTarget.Rune,
        MainMenuListType.Artifact => IndicatorTarget.Artifact,
        MainMenuListType.Pet => IndicatorTarget.Pet,
        MainMenuListType.Craft => IndicatorTarget.Craft,
        MainMenuListType.Quest => IndicatorTarget.Quest,
        MainMenuListType.Mission => IndicatorTarget.Mission,
        MainMenuListType.Achievement => IndicatorTarget.Achieve,
        MainMenuListType.GrowthAssignment => IndicatorTarget.GrowthAssignment,
        MainMenuListType.Battle => IndicatorTarget.Battle,
        MainMenuListType.Guild => IndicatorTarget.Guild,
        MainMenuListType.Friend => IndicatorTarget.Friend,
        MainMenuListType.Plaza => IndicatorTarget.Plaza,
        MainMenuListType.Revenge => IndicatorTarget.Revenge,
        MainMenuListType.Ranking => IndicatorTarget.Rank,
        MainMenuListType.Shop => IndicatorTarget.Shop,
        MainMenuListType.Reward => IndicatorTarget.Reward,
        MainMenuListType.Moonstone => IndicatorTarget.Moonstone,
        MainMenuListType.NewReturnMission => IndicatorTarget.NewReturnMission,
        MainMenuListType.Awaken => IndicatorTarget.Awaken,
        MainMenuListType.SoulItem => IndicatorTarget.SoulItem,
        MainMenuListType.Story => IndicatorTarget.Story,
        _ => IndicatorTarget.Max,
    };
}

/// <summary>A button beside the categories.</summary>
[Table(SystemDefine.TableFileNames.MainMenuShortcut)]
public sealed class MainMenuShortcutData
{
    /// <summary>
    /// The same type as that of an entry, so it suits the overload of OnMenuContentPageOpen that
    /// takes a type. A shortcut has no content limit to be asked there.
    /// </summary>
    [CSVFieldInfo("MenuType", IsPrimaryKey = true)] public MainMenuListType MenuType { get; set; }
    [CSVFieldInfo("MenuName", Localize = true)] public string MenuName { get; set; } = "";
    [CSVFieldInfo("Icon")] public string Icon { get; set; } = "";
}

/// <summary>What the main menu holds.</summary>
public sealed class MainMenuCategoryDataTable : Singleton<MainMenuCategoryDataTable>, ITable
{
    /// <summary>
    /// The lists are empty until LoadPool has run; a lookup before that gives null, an empty list
    /// or 0.
    /// </summary>
    private List<MainMenuCategoryData> m_MainMenuCategoryDataList = [];
    private List<MainMenuListData> m_MainMenuListDataList = [];
    private List<MainMenuShortcutData> m_MainMenuShortcutDataList = [];

    public IReadOnlyList<MainMenuShortcutData> MainMenuShortcutDataList => m_MainMenuShortcutDataList;

    public void LoadPool()
    {
        // Each load replaces the lists instead of adding to them, so a second load doubles no
        // rows. A list that a caller kept from MainMenuShortcutDataList is not exchanged with
        // them.
        m_MainMenuCategoryDataList = TableHelper.ReadBinary<MainMenuCategoryData>();
        m_MainMenuListDataList = TableHelper.ReadBinary<MainMenuListData>();
        m_MainMenuShortcutDataList = TableHelper.ReadBinary<MainMenuShortcutData>();
    }

    /// <summary>
    /// Returns the first row with the slot, or null when the slot has none, so a caller that goes
    /// through all eight slots has to expect gaps.
    /// </summary>
    public MainMenuCategoryData? GetMainMenuCategoryData(MainMenuCategorySlotType categorySlotType) =>
        m_MainMenuCategoryDataList.Find(row => row.CategorySlotType == categorySlotType);

    /// <summary>The entries of a category, in a list of the caller's own.</summary>
    public List<MainMenuListData> GetMainMenuListDataList(MainMenuCategoryType categoryType) =>
        m_MainMenuListDataList.FindAll(row => row.CategoryType == categoryType);

    /// <summary>
    /// Uses the same condition as GetMainMenuListDataList without building a list: three rows with
    /// Item give 3, and a category without rows gives 0.
    /// </summary>
    public int GetMainMenuCategoryListNum(MainMenuCategoryType categoryType) =>
        m_MainMenuListDataList.Count(row => row.CategoryType == categoryType);
}
