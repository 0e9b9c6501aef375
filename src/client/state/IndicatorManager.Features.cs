// What screens ask a feature's red dot beyond its state.
public partial class IndicatorManager
{
    /// <summary>
    /// Like the properties below, this searches the manager's array on each read and keeps nothing.
    /// The array is filled once, so the same object comes back each time. It exists before anybody
    /// logs in, but has no character until then.
    /// </summary>
    public static AchieveIndicatorInformation AchieveIndicatorInformation => Of<AchieveIndicatorInformation>(IndicatorTarget.Achieve);
    public static ArenaIndicatorInformation ArenaIndicatorInformation => Of<ArenaIndicatorInformation>(IndicatorTarget.Arena);
    public static ArtifactIndicatorInformation ArtifactIndicatorInformation => Of<ArtifactIndicatorInformation>(IndicatorTarget.Artifact);
    /// <summary>
    /// Feeds PlayerStatus together with Title. PlayerStatus is in no further group, so a change
    /// goes no higher than that.
    /// </summary>
    public static CharacterSlotEffectIndicatorInformation CharacterSlotEffectIndicatorInformation =>
        Of<CharacterSlotEffectIndicatorInformation>(IndicatorTarget.CharacterSlotEffect);
    /// <summary>
    /// The general dungeon dot and the daily, elite and party raid dots are separate members of
    /// Battle. None of them includes the others, so a screen has to ask for the right one.
    /// </summary>
    public static DungeonIndicatorInformation DungeonIndicatorInformation => Of<DungeonIndicatorInformation>(IndicatorTarget.Dungeon);
    public static DungeonDailyIndicatorInformation DungeonDailyIndicatorInformation =>
        Of<DungeonDailyIndicatorInformation>(IndicatorTarget.DungeonDaily);
    public static DungeonEliteIndicatorInformation DungeonEliteIndicatorInformation =>
        Of<DungeonEliteIndicatorInformation>(IndicatorTarget.DungeonElite);
    public static DungeonPartyRaidIndicatorInformation DungeonPartyRaidIndicatorInformation =>
        Of<DungeonPartyRaidIndicatorInformation>(IndicatorTarget.DungeonPartyRaid);
    /// <summary>
    /// The property's name turns the words round; class and target say GuildDungeon. Its state
    /// counts in two groups, Battle and GuildMenu.
    /// </summary>
    public static GuildDungeonIndicatorInformation DungeonGuildIndicatorInformation =>
        Of<GuildDungeonIndicatorInformation>(IndicatorTarget.GuildDungeon);
    /// <summary>
    /// The only member of Inventory, which in turn is a member of ItemMenu. A change here therefore
    /// climbs two steps within one update of the groups.
    /// </summary>
    public static EquipIndicatorInformation EquipIndicatorInformation => Of<EquipIndicatorInformation>(IndicatorTarget.Equip);
    /// <summary>
    /// EventDungeon is in no group, so its state reaches only those who listen to this very target.
    /// The same holds for ItemSet, Mail, Shop, GeoncideDungeon and HolyWar. To make one of them
    /// light up a menu, add it to the group table.
    /// </summary>
    public static EventDungeonIndicatorInformation EventDungeonIndicatorInformation =>
        Of<EventDungeonIndicatorInformation>(IndicatorTarget.EventDungeon);
    public static FriendIndicatorInformation FriendIndicatorInformation => Of<FriendIndicatorInformation>(IndicatorTarget.Friend);
    public static InfiltrationIndicatorInformation InfiltrationIndicatorInformation =>
        Of<InfiltrationIndicatorInformation>(IndicatorTarget.Infiltration);
    public static ItemSetIndicatorInformation ItemSetIndicatorInformation => Of<ItemSetIndicatorInformation>(IndicatorTarget.ItemSet);
    public static MailIndicatorInformation MailIndicatorInformation => Of<MailIndicatorInformation>(IndicatorTarget.Mail);
    public static MissionIndicatorInformation MissionIndicatorInformation => Of<MissionIndicatorInformation>(IndicatorTarget.Mission);
    public static NewReturnMissionIndicatorInformation NewReturnMissionIndicatorInformation =>
        Of<NewReturnMissionIndicatorInformation>(IndicatorTarget.NewReturnMission);
    public static QuestIndicatorInformation QuestIndicatorInformation => Of<QuestIndicatorInformation>(IndicatorTarget.Quest);
    public static RankIndicatorInformation RankIndicatorInformation => Of<RankIndicatorInformation>(IndicatorTarget.Rank);
    public static RewardIndicatorInformation RewardIndicatorInformation => Of<RewardIndicatorInformation>(IndicatorTarget.Reward);
    public static RuneIndicatorInformation RuneIndicatorInformation => Of<RuneIndicatorInformation>(IndicatorTarget.Rune);
    public static ShopIndicatorInformation ShopIndicatorInformation => Of<ShopIndicatorInformation>(IndicatorTarget.Shop);
    /// <summary>
    /// Counts in two groups in different ways. While Skill is locked, SkillMenu is locked too,
    /// whatever Specialize has to show; CharacterMenu just leaves Skill out and still shows
    /// Specialize and Awaken.
    /// </summary>
    public static SkillIndicatorInformation SkillIndicatorInformation => Of<SkillIndicatorInformation>(IndicatorTarget.Skill);
    public static SpecializeIndicatorInformation SpecializeIndicatorInformation =>
        Of<SpecializeIndicatorInformation>(IndicatorTarget.Specialize);
    public static TitleIndicatorInformation TitleIndicatorInformation => Of<TitleIndicatorInformation>(IndicatorTarget.Title);
    public static ColosseumIndicatorInformation ColosseumIndicatorInformation =>
        Of<ColosseumIndicatorInformation>(IndicatorTarget.Colosseum);
    public static PlazaIndicatorInformation PlazaIndicatorInformation => Of<PlazaIndicatorInformation>(IndicatorTarget.Plaza);
    public static BattleFieldIndicatorInformation BattleFieldIndicatorInformation =>
        Of<BattleFieldIndicatorInformation>(IndicatorTarget.Battlefield);
    public static CraftIndicatorInformation CraftIndicatorInformation => Of<CraftIndicatorInformation>(IndicatorTarget.Craft);
    public static StoryIndicatorInformation StoryIndicatorInformation => Of<StoryIndicatorInformation>(IndicatorTarget.Story);
    /// <summary>
    /// The enum member is spelled GeoncideDungeon, unlike the class, and a search for one spelling
    /// won't find the other.
    /// </summary>
    public static GenocideDungeonIndicatorInformation GenocideDungeonIndicatorInformation =>
        Of<GenocideDungeonIndicatorInformation>(IndicatorTarget.GeoncideDungeon);
    /// <summary>
    /// Shown by TrainingMenu but not by MainMenu, as is Moonstone. Rune and Artifact, the other two
    /// members of TrainingMenu, count in both.
    /// </summary>
    public static PetIndicatorInformation PetIndicatorInformation => Of<PetIndicatorInformation>(IndicatorTarget.Pet);
    public static HolyWarIndicatorInformation HolyWarIndicatorInformation => Of<HolyWarIndicatorInformation>(IndicatorTarget.HolyWar);
    public static MoonstoneIndicatorInformation MoonstoneIndicatorInformation =>
        Of<MoonstoneIndicatorInformation>(IndicatorTarget.Moonstone);
    public static SeasonEventIndicatorInformation SeasonEventIndicatorInformation =>
        Of<SeasonEventIndicatorInformation>(IndicatorTarget.SeasonEvent);
    public static AwakenIndicatorInformation AwakenIndicatorInformation => Of<AwakenIndicatorInformation>(IndicatorTarget.Awaken);
    public static SoulItemIndicatorInformation SoulItemIndicatorInformation => Of<SoulItemIndicatorInformation>(IndicatorTarget.SoulItem);
    public static CastleWarIndicatorInformation CastleWarIndicatorInformation =>
        Of<CastleWarIndicatorInformation>(IndicatorTarget.CastleWar);
    public static DimensionRaidIndicatorInformation DimensionRaidIndicatorInformation =>
        Of<DimensionRaidIndicatorInformation>(IndicatorTarget.DimensionRaid);
    public static GrowthAssignmentIndicatorInformation GrowthAssignmentIndicatorInformation =>
        Of<GrowthAssignmentIndicatorInformation>(IndicatorTarget.GrowthAssignment);

    /// <summary>
    /// The exclamation mark only quiets the compiler and checks nothing. Target and class must both
    /// match an entry of the array: if the entry is missing or of another class, null comes back
    /// and the caller fails at its first use. So whoever removes or replaces an entry there has to
    /// change its property here.
    /// </summary>
    private static T Of<T>(IndicatorTarget target) where T : IndicatorInformation => GetIndicatorInformation<T>(target)!;
}
