/// <summary>The coupon server's answer.</summary>
public enum D_COUPON
{
    /// <summary>
    /// The two done codes are handled in Recv_SC_UseCoupon, where the reply's result field decides
    /// between the success and the failure text.
    /// </summary>
    USE_DONE = 0,
    VERI_DONE = 1,
    /// <summary>
    /// From here on, ShowCouponResultCode uses the member's name as the name of its text. Renaming
    /// a member without its TextEnum twin makes the message fall back to COUPON_INCORRECT.
    /// </summary>
    USE_COUPON_ERROR = 1100,
    WRONG_COUPON_NUMBER = 1101,
    WRONG_LUMOXSN = 1102,
    COUPON_NUM_VERIFING = 1103,
    USED_COUPON = 1104,
    ANNOTHER_USE_COUPON = 1105,
    END_OF_USAGE = 1106,
    WRONG_TERM = 1107,
    WRONG_ACCESS_TOKEN = 1108,
    LUMOXSN_ERROR = 1109,
    WRONG_GAME_CODE = 1110,
    WRONG_ZELQO_TOKEN = 1111,
    END_OF_COUPON_COUNT = 1112,
    SYSTEM_CHECK = 1113,
}

/// <summary>What is going on with an offer.</summary>
[TravelsAsByte]
public enum E_MARKET_STATE
{
    /// <summary>
    /// The enum is marked to travel as a byte, so values have to stay within 0 to 255.
    /// </summary>
    ON_SALE = 0,
    BUY_RESERVED = 1,
    SOLD = 2,
    CANCEL_RESERVED = 3,
}

/// <summary>What became of an offer.</summary>
[TravelsAsByte]
public enum E_MARKET_HISTORY_ACTION
{
    NONE = 0,
    /// <summary>
    /// SOLD is 1 here but 2 in E_MARKET_STATE, so a number from one enum must not be cast to the
    /// other.
    /// </summary>
    SOLD = 1,
    BUY = 2,
    SALE_EXPIRED = 3,
    SALE_CANCEL = 4,
}

/// <summary>Daily hours or one long span.</summary>
public enum E_SHOP_SALE_TIME_TYPE
{
    SPECIFIC = 0,
    PERIOD = 1,
    /// <summary>
    /// Equals the number of kinds before it; a new kind goes ahead of it and moves it up.
    /// </summary>
    MAX = 2,
}

/// <summary>The shelves of the shop.</summary>
public enum ShopCategoryTypes
{
    /// <summary>
    /// Stands for the whole shop when passed to the checks of ShopIndicatorInformation.
    /// </summary>
    None = 0,
    Package = 1,
    Diamond = 2,
    Gold = 3,
    Equip = 4,
    Etc = 5,
    Rune = 6,
    Opal = 7,
    Guild = 8,
    Costume = 9,
    Emerald = 10,
    Recommend = 11,
    Honor = 12,
    /// <summary>
    /// The siege values 600 to 604 are the same in ShopDisplayTypes; keep both in step.
    /// </summary>
    SiegeSpecel = 600,
    SiegeRecommend = 601,
    SiegeBuff = 602,
    SiegeEnchant = 603,
    SiegeEtc = 604,
    TownShop = 2000,
    Others = 9999,
    Cheat = 10000,
}

/// <summary>How a product is shown.</summary>
public enum ShopDisplayTypes
{
    Normal = 0,
    /// <summary>
    /// Rune is 3 here and 6 in ShopCategoryTypes, so outside the siege range the two enums don't
    /// share numbers.
    /// </summary>
    Rune = 3,
    Recommend = 4,
    Package = 5,
    NormalPackage = 500,
    /// <summary>
    /// This and the next four values are the packages whose rewards ShopIndicatorInformation
    /// checks; NormalPackage is not among them.
    /// </summary>
    FourWeeksPackage = 501,
    GrowthPackage = 502,
    EquipCollectPackage = 503,
    StoryPackage = 504,
    OneWeekPackage = 505,
    SiegeSpecel = 600,
    SiegeRecommend = 601,
    SiegeBuff = 602,
    SiegeEnchant = 603,
    SiegeEtc = 604,
    Omake = 700,
}

/// <summary>The shops.</summary>
public enum ShopDisplayTabType
{
    NormalShop = 0,
    Siege = 1,
    SeasonEventShop = 2,
    ConditionalPackageShop = 3,
    TownShop = 4,
    Max = 5,
}

/// <summary>Products that other screens offer by name.</summary>
public enum ShopItemKey
{
    BuyGold = 0,
    BuyGem = 1,
    BuyPotionHP = 2,
    BuyPotionProtect = 3,
    BuyTicketRevive = 4,
    BuyTicketDungeonPartyRaid = 5,
    BuyTicketArenaPVP = 6,
    BuyTicketDailyDungeon = 7,
    BuyTicketQuest = 8,
    BuyTicketDungeonClear = 9,
    BuyTicketInfiltration = 10,
    BuyTicketDungeon = 11,
    BuyTicketEliteDungeon = 12,
    promotion = 13,
    growup = 14,
    monthly = 15,
    /// <summary>
    /// Offered when an item bag is full and the ordered product points to no moonstone or soul item
    /// bag.
    /// </summary>
    BuyExpandEquip = 16,
    BuyExpandMaterial = 17,
    BuyExpandFriendSlot = 18,
    BuyExpandGuildFriendSlot = 19,
    BuyExpandRune = 20,
    BuyTicketArenaColosseum = 21,
    BuyExpandCostume = 22,
    BuyTicketEternalSanctum = 23,
    BuyPresetSlot = 24,
    BuyTicketGuildDungeon = 25,
    BuyTicketEventAttributeDungeon = 26,
    BuyTicketEventRaidDungeon = 27,
    BuyTicketGenocideDungeon = 28,
    BuyExpandPet = 29,
    BuyTicketHolyWar = 30,
    BuyDailyQuestClearTicket = 31,
    BuyExpandMoonstone = 32,
    BuyExpandSoulInventory = 33,
}

/// <summary>The badge on a product.</summary>
public enum ShopTag
{
    None = 0,
    New = 1,
    Sale = 2,
    Hot = 3,
    Event = 4,
    Special = 5,
}

/// <summary>How often a product can be bought.</summary>
public enum PurchaseLimitType
{
    /// <summary>
    /// None and Channel never make ShopIndicatorInformation wait.
    /// </summary>
    None = 0,
    /// <summary>
    /// Once the count is used up no waiting helps, so WaitFor returns null; the cooldown and
    /// calendar limits return a remaining time instead.
    /// </summary>
    Count = 1,
    Cooldown = 2,
    Daily = 3,
    Weekly = 4,
    Monthly = 5,
    Cooldown_Day = 6,
    Channel = 7,
}

/// <summary>Whose purchases a limit counts.</summary>
public enum PurchaseAccountLimitType
{
    Character = 0,
    Account = 1,
}
