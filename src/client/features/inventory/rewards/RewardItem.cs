using Engine;
using static E_REWARD_TYPE;
using static SystemDefine.SpecialSpriteNames;

/// <summary>A reward as a slot shows it. A class index, here and below, is that of the character that gets it.</summary>
public sealed partial class RewardItem(ItemClient item, RewardInformation info) : ItemClient
{
    /// <summary>The grade of whatever is no item.</summary>
    public const int NoGrade = 99;

    /// <summary>What is drawn.</summary>
    public ItemClient item { get; } = item;

    /// <summary>What it stands for; empty when it was made from an item.</summary>
    public RewardInformation info { get; } = info;

    public bool show_stack_count { get; set; } = true;

    /// <summary>A part of its package that is always given.</summary>
    public bool IsFixedReward { get; set; }
    public bool IsAddReward { get; set; }
    public bool IsHotTime { get; set; }
    public bool IsEvent { get; set; }

    /// <summary>It found no room in the bag.</summary>
    public bool IsInMail { get; set; }
    public long MailID { get; set; }
    public Color CountTextColor { get; set; } = Color.White;

    /// <summary>Replaces the item's name where it is not empty.</summary>
    public string ShowName { get; private set; } = "";
    public bool HasShowName => ShowName.Length > 0;

    public string Name => item_name;
    public override string item_name => item.item_name;
    public override string icon_name => item.icon_name;
    public override int grade => item.grade;
    public override InvenItemClient? invenItemClient => item.invenItemClient;

    public override int stack_count
    {
        get => item.stack_count;
        set => item.stack_count = value;
    }

    public override bool IsUnique
    {
        get => item.IsUnique;
        set => item.IsUnique = value;
    }

    /// <summary>Its picture says enough: it goes without a name, as other single items do.</summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(item))]
    public static RewardItem? CreateRewardItem(ItemClient? item) => item is null ? null : new(item, new()) { HidingSlotName = true };

    /// <summary>For currencies, experience and bag slots; null for all other types.</summary>
    public static RewardItem? CreateRewardItem(E_REWARD_TYPE rewardType, int refIndex, int amount, bool isUnique) =>
        IsPlain(rewardType) ? Summary(new(rewardType, refIndex, amount, isUnique), isUnique: false) : null;

    /// <summary>One entry for the whole reward: a box if it is several things, and null if it is nothing.</summary>
    public static RewardItem? CreateRewardItem(E_REWARD_TYPE rewardType, int refIndex, int amount, int characterIndex, bool isUnique) =>
        CreateRewardItems(rewardType, refIndex, amount, isUnique, characterIndex, getDetailList: false) switch
        {
            [] => null,
            [var summary] => CreateRewardItems(rewardType, refIndex, amount, isUnique, characterIndex, getDetailList: true) is [var only] ? only : summary,
            _ => Display(new(rewardType, refIndex, amount, isUnique), "", RewardIconPackage),
        };

    public static RewardItem? CreateRewardItem(Reward rewardInfo, int characterIndex) =>
        CreateRewardItem(rewardInfo.type, (int)rewardInfo.refIndex, (int)rewardInfo.amount, characterIndex, rewardInfo.isUnique);

    public static RewardItem? CreateRewardItem(RewardInformation rewardInfo, int characterIndex) =>
        CreateRewardItem(rewardInfo.Type, rewardInfo.RefIndex, rewardInfo.Amount, characterIndex, isUnique: false);

    /// <summary>All that a reward comes to. What refers to nothing gives no entry.</summary>
    /// <param name="getDetailList">Lists what random groups and boxes may hold, instead of one entry for each.</param>
    /// <param name="sorting">Makes no difference: entries come in the order of the tables.</param>
    public static List<RewardItem> CreateRewardItems(
        E_REWARD_TYPE rewardType, int refIndex, int amount, bool isUnique, int characterIndex, bool getDetailList, bool sorting = false) =>
        [.. new Expansion(characterIndex, getDetailList).Of(rewardType, refIndex, amount, isUnique)];

    public static List<RewardItem> CreateRewardItems(Reward rewardInfo, int characterIndex, bool getDetailList, bool sorting = false) =>
        CreateRewardItems(rewardInfo.type, (int)rewardInfo.refIndex, (int)rewardInfo.amount, rewardInfo.isUnique, characterIndex, getDetailList, sorting);

    public static List<RewardItem> CreateRewardItems(RewardInformation rewardInfo, int characterIndex, bool getDetailList, bool sorting = false) =>
        CreateRewardItems(rewardInfo.Type, rewardInfo.RefIndex, rewardInfo.Amount, isUnique: false, characterIndex, getDetailList, sorting);

    /// <summary>A box for what has no sprite of its own.</summary>
    /// <param name="value">The kind of ticket, or the state.</param>
    public static string GetSpriteName_BySomeRewardType(E_REWARD_TYPE type, int value) =>
        CurrencyInfoDataTable.instance.GetCurrencyInfo(UtilCode.ConvertToCurrencyType(type, value))?.RewardIconName ?? (type, value) switch
        {
            (REWARD_RANDOM or REWARD_RANDOM_SET, _) => RewardIconRandom,
            (INVEN_SLOT, _) => RewardIconInvenSlot,
            (RUNE_SLOT, _) => RewardIconRuneSlot,
            (EXP, _) => RewardIconExp,
            (COSTUME_SLOT, _) => RewardIconCostumeSlot,
            (PRESET_SLOT, _) => RewardIconPresetSlot,
            (PET_INVEN_SLOT, _) => RewardIconPetSlot,
            (GUILD_ACTIVITY_POINT, _) => RewardIconGuildActive,
            (MOONSTONE_INVEN_SLOT, _) => RewardIconMoonstoneInvenSlot,
            (SOUL_ITEM_INVEN_SLOT, _) => RewardIconAwakenSoulInvenSlot,
            (BUFF_STATE, 15) => RewardIconBuffSpeedUp,
            (BUFF_STATE, 35 or 36) => RewardIconBuffExpUp,
            (BUFF_STATE, >= 37 and <= 40) => RewardIconBuffGoldUp,
            _ => RewardIconPackage,
        };

    public void SetShowName(string name) => ShowName = name;

    private static bool IsPlain(E_REWARD_TYPE type) => type is COIN or CHAR_CASH or HONOR or INVEN_SLOT or RUNE_SLOT or EXP or OPAL or USER_CASH
        or GUILD_MARK or RELIC_PIECE or (>= COSTUME_SLOT and <= SAPPHIRE) or (>= PET_INVEN_SLOT and <= SOUL_ITEM_INVEN_SLOT) or USER_CASH_BONUS;

    private static RewardItem Display(RewardInformation info, string name, string sprite, bool isUnique = false, int grade = NoGrade) =>
        new(EtcItemClient.Create(name, sprite, grade, info.Amount, isUnique), info);

    /// <summary>Under the name and the sprite of its type. A slot shows a currency's picture without a name on it.</summary>
    private static RewardItem Summary(RewardInformation info, bool isUnique)
    {
        var ticket = info.Type == TICKET ? info.RefIndex : 0;
        var summary = Display(info, info.Type.ToDisplayString((E_TICKET_TYPE)ticket), GetSpriteName_BySomeRewardType(info.Type, ticket), isUnique);
        summary.HidingSlotName = IsPlain(info.Type);
        return summary;
    }
}
