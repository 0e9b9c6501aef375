/// <summary>
/// What the client knows of the account and its characters between two messages of the server. A reply changes the object in its
/// holder and then announces it with <c>NotifyValueChange</c>; screens listen. The holders stay for good: a logout empties them.
/// </summary>
public static class UserDataStorage
{
    /// <summary>
    /// The field initializers run together, from top to bottom, before the first field of the class
    /// is read. A constructor of one of these types that reads a field further down would still
    /// find null: AccountInformation could not use ItemInventoryInfo while it is being built. The
    /// outer new() makes the holder and the inner one the object in it, so there is something to
    /// read before the server has sent anything. As the field is readonly, a logout has to empty
    /// the object or exchange it inside the holder; the holder itself cannot be replaced.
    /// </summary>
    public static readonly SourceValue<AccountInformation> AccountInfo = new(new());
    /// <summary>
    /// Kept without a SourceValue around it, as are BattleInfo, RankInfo and some others below: it
    /// is read directly, not through Value. Wrapping it later would change every place that reads
    /// it.
    /// </summary>
    public static readonly AccountLocalData AccountLocalInfo = new();
    public static readonly BattleInformation BattleInfo = new();
    /// <summary>
    /// Nothing in this class ties the holder to OnFieldItemChanged and OnItemCountSell. Whoever
    /// changes a stack has to announce it on the holder and also raise the delegates, which are
    /// null while nobody listens.
    /// </summary>
    public static readonly SourceValue<InvenItemInformation> ItemInventoryInfo = new(new());
    /// <summary>
    /// From here to ItemGrowInfo_SoulItemStrong each holder has one arm in GetItemGrowInfo, which
    /// hands out the object inside, not the holder. Who wants to hear of changes therefore needs
    /// the field itself. A new kind of growth needs a field here and an arm there; without the arm
    /// its callers get null, and the compiler does not complain. Its type must also convert to
    /// ItemGrowInfo_Base.
    /// </summary>
    public static readonly SourceValue<ItemGrowInfo_Levelup> ItemGrowInfo_LevelUp = new(new());
    /// <summary>
    /// Field and type share one name, as with most of the growth holders. Where an expression is
    /// expected inside this class, the bare name means the field, so GetItemGrowInfo can write
    /// ItemGrowInfo_Upgrade.Value; between the angle brackets it means the type.
    /// </summary>
    public static readonly SourceValue<ItemGrowInfo_Upgrade> ItemGrowInfo_Upgrade = new(new());
    public static readonly SourceValue<ItemGrowInfo_Compose> ItemGrowInfo_Compose = new(new());
    public static readonly SourceValue<ItemGrowInfo_OverLevel> ItemGrowInfo_OverLevel = new(new());
    public static readonly SourceValue<ItemGrowInfo_Strong> ItemGrowInfo_Strong = new(new());
    public static readonly SourceValue<ItemGrowInfo_Succession> ItemGrowInfo_Succession = new(new());
    public static readonly SourceValue<ItemGrowInfo_Decomposition> ItemGrowInfo_Decomposition = new(new());
    /// <summary>
    /// The four soul stone states are separate objects with keys of their own: SoulStone_Equip
    /// leads here, SoulStone_Levelup to the next one. What is put into one does not show up in the
    /// others.
    /// </summary>
    public static readonly SourceValue<ItemGrowInfo_SoulStoneEquip> ItemGrowInfo_SoulStoneEquip = new(new());
    public static readonly SourceValue<ItemGrowInfo_SoulStoneLevelup> ItemGrowInfo_SoulStoneLevelup = new(new());
    public static readonly SourceValue<ItemGrowInfo_SoulStoneUpgrade> ItemGrowInfo_SoulStoneUpgrade = new(new());
    public static readonly SourceValue<ItemGrowInfo_SoulStoneCraft> ItemGrowInfo_SoulStoneCraft = new(new());
    /// <summary>
    /// Its key in GetItemGrowInfo is itemPolishing, with a small first letter, unlike the other
    /// keys there.
    /// </summary>
    public static readonly SourceValue<ItemGrowInfo_Polishing> ItemGrowInfo_Polishing = new(new());
    public static readonly SourceValue<ItemGrowInfo_OptionTransfer> ItemGrowInfo_OptionTransfer = new(new());
    public static readonly SourceValue<ItemGrowInfo_Attribute> ItemGrowInfo_Attribute = new(new());
    public static readonly SourceValue<ItemGrowInfo_OptionChange> ItemGrowInfo_OptionChange = new(new());
    public static readonly SourceValue<ItemGrowInfo_PetLevelup> ItemGrowInfo_PetLevelup = new(new());
    public static readonly SourceValue<ItemGrowInfo_PetEquipLevelup> ItemGrowInfo_PetEquipLevelup = new(new());
    public static readonly SourceValue<ItemGrowInfo_PetEquipUpgrade> ItemGrowInfo_PetEquipUpgrade = new(new());
    /// <summary>
    /// The key for this one is EthosWeaponEquip, so a search for the field's name does not find the
    /// enum member.
    /// </summary>
    public static readonly SourceValue<ItemGrowInfo_EthosEquip> ItemGrowInfo_EthosEquip = new(new());
    /// <summary>
    /// Not the same state as ItemGrowInfo_Strong: ItemStrong and SoulItemStrong are different keys
    /// and lead to different objects.
    /// </summary>
    public static readonly SourceValue<ItemGrowInfo_SoulItemStrong> ItemGrowInfo_SoulItemStrong = new(new());
    public static readonly SourceValue<ConditionalPackageInformation> ConditionalPackageInfo = new(new());
    public static readonly SourceValue<WorldInformation> WorldInfo = new(new());
    /// <summary>
    /// Both arena states are held directly, while IndunInfo and EternalSanctumInfo after them sit
    /// in holders. Look at the declaration before copying code from one kind of content to another:
    /// only the wrapped ones are read through Value.
    /// </summary>
    public static readonly ArenaPVPInformation ArenaPvpInfo = new();
    public static readonly ArenaColosseumInformation ArenaColosseumInfo = new();
    public static readonly SourceValue<IndunInformation> IndunInfo = new(new());
    public static readonly SourceValue<EternalSanctumInformation> EternalSanctumInfo = new(new());
    public static readonly GuildDungeonInformation GuildDungeonInfo = new();
    public static readonly SourceValue<ConflictInformation> ConflictInfo = new(new());
    public static readonly SourceValue<MailInformation> MailBoxInfo = new(new());
    /// <summary>
    /// Held apart from MailBoxInfo, so a reply that touches both has two holders to announce.
    /// </summary>
    public static readonly SourceValue<MailRetrieveItemInformation> MailRetrieveItemInfo = new(new());
    public static readonly SourceValue<GuildInformation> GuildInfo = new(new());
    public static readonly SourceValue<GuildSearchInformation> GuildSearchInfo = new(new());
    public static readonly SourceValue<GuildWarInformation> GuildWarInfo = new(new());
    public static readonly SourceValue<WikiItemInformation> WikiItemInfo = new(new());
    public static readonly SourceValue<WikiModelInformation> WikiModelInfo = new(new());
    public static readonly SpecialDungeonInformation SpecialDungeonInfo = new();
    public static readonly SourceValue<EventHotTimeInfomation> EventHotTimeInfo = new(new());
    public static readonly SourceValue<InGameEventInformation> InGameEventInfo = new(new());
    public static readonly SourceValue<RevengeInformation> RevengeInfo = new(new());
    public static readonly SourceValue<SpecializeInformation> SpecializeInfo = new(new());
    public static readonly VigorInformation VigorInfo = new();
    public static readonly SourceValue<DailyRewardInformation> DailyRewardInfo = new(new());
    public static readonly RankInformation RankInfo = new();
    public static readonly SourceValue<CraftInformation> CraftInfo = new(new());
    public static readonly SourceValue<ContentLimitInformation> ContentLimitInfo = new(new());
    public static readonly SourceValue<ReputationInformation> ReputationInfo = new(new());
    public static readonly SourceValue<FourWeeksPackageInformation> FourWeeksPackageInfo = new(new());
    public static readonly SourceValue<OneWeekPackageInformation> OneWeekPackageInfo = new(new());
    public static readonly SourceValue<MileageInformation> MileageInfo = new(new());
    public static readonly SourceValue<ExchangeSealItemInfomation> ExchangeSealItemInfo = new(new());
    public static readonly SourceValue<LinkToContentsInfomation> LinkToContentsInfo = new(new());
    public static readonly SourceValue<CastleWarInformation> CastleWarInfo = new(new());
    public static readonly SourceValue<ChannelInformation> ChannelInfo = new(new());
    public static readonly SourceValue<CharacterEffectInformation> CharacterEffectInfo = new(new());
    public static readonly SourceValue<SoulSphereAmplifyInformation> SoulSphereAmplifyInfo = new(new());
    /// <summary>
    /// The field is named like the type it wraps but is the holder: the gauge itself is its Value.
    /// </summary>
    public static readonly SourceValue<AwakenTransformGaugeInformation> AwakenTransformGaugeInformation = new(new());
    public static readonly GrowAssignmentInformation GrowAssignmentInfo = new();
    /// <summary>
    /// Here the name is shared by the field and its own type, without a holder between them, so the
    /// members follow directly after the field's name.
    /// </summary>
    public static readonly PatrolPathInformation PatrolPathInformation = new();
    /// <summary>
    /// The last initializer to run: its constructor would find the fields above already filled,
    /// which the first ones cannot count on.
    /// </summary>
    public static readonly ServerMovementInfomation ServerMovementInfomation = new();

    /// <summary>A stack in the bag has another size; with its serial and what is left.</summary>
    public static Action<int, int>? OnFieldItemChanged;

    /// <summary>The same, raised before it when nothing of the stack was used: it was sold, paid with or refilled.</summary>
    public static Action<int, int>? OnItemCountSell;

    /// <summary>The state of one kind of item growth; null for a kind without one.</summary>
    public static ItemGrowInfo_Base? GetItemGrowInfo(ItemGrowTypes growType) => growType switch
    {
        ItemGrowTypes.ItemLevelup => ItemGrowInfo_LevelUp.Value,
        ItemGrowTypes.ItemUpgrade => ItemGrowInfo_Upgrade.Value,
        ItemGrowTypes.ItemCompose => ItemGrowInfo_Compose.Value,
        ItemGrowTypes.ItemOverLevel => ItemGrowInfo_OverLevel.Value,
        ItemGrowTypes.ItemStrong => ItemGrowInfo_Strong.Value,
        ItemGrowTypes.ItemSuccession => ItemGrowInfo_Succession.Value,
        ItemGrowTypes.SoulStone_Equip => ItemGrowInfo_SoulStoneEquip.Value,
        ItemGrowTypes.SoulStone_Levelup => ItemGrowInfo_SoulStoneLevelup.Value,
        ItemGrowTypes.SoulStone_Upgrade => ItemGrowInfo_SoulStoneUpgrade.Value,
        ItemGrowTypes.SoulStone_Craft => ItemGrowInfo_SoulStoneCraft.Value,
        ItemGrowTypes.ItemDecomposition => ItemGrowInfo_Decomposition.Value,
        ItemGrowTypes.itemPolishing => ItemGrowInfo_Polishing.Value,
        ItemGrowTypes.ItemOptionTransfer => ItemGrowInfo_OptionTransfer.Value,
        ItemGrowTypes.ItemAttribute => ItemGrowInfo_Attribute.Value,
        ItemGrowTypes.ItemOptionChange => ItemGrowInfo_OptionChange.Value,
        ItemGrowTypes.EthosWeaponEquip => ItemGrowInfo_EthosEquip.Value,
        ItemGrowTypes.SoulItemStrong => ItemGrowInfo_SoulItemStrong.Value,
        ItemGrowTypes.PetLevelup => ItemGrowInfo_PetLevelup.Value,
        ItemGrowTypes.PetEquipLevelup => ItemGrowInfo_PetEquipLevelup.Value,
        ItemGrowTypes.PetEquipUpgrade => ItemGrowInfo_PetEquipUpgrade.Value,
        _ => null,
    };
}
