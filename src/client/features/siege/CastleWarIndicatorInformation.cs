/*
 * Works out the castle war's red dot and the flags behind it, from the guild's and the castle
 * war's data, the shop and the character. UpdateIndicator is the full pass: it rebuilds the list
 * of free shop items, derives the flags from it and the other data, sets the dot and then raises
 * OnUpdateIndicator. A change of the purchases takes the same way but stops short of that last
 * event. The list must be rebuilt before the flags, since IsFreeItem is read from it.
 */
using Engine;

/// <summary>The red dot of the castle war, and what the tabs of its page have to say.</summary>
public sealed class CastleWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.CastleWar, E_CONTENT_TYPE.SIEGE_WAR)
{
    /// <summary>
    /// Rows at price 0 whose wait is over. The winning streak is not checked here but in
    /// HasFreeItemInCategory, against the present DefenceCount: a product that asks for 3 counts at
    /// 3 defences and not at 2, and one with a negative number does not count.
    /// </summary>
    private readonly List<ShopDisplayData> m_FreeItemList = [];

    /// <summary>After everything was looked at anew.</summary>
    public static XAction OnUpdateIndicator { get; } = new();

    /// <summary>
    /// Raised once the list is rebuilt but before IsFreeItem is set, so a listener should ask
    /// HasFreeItemInCategory instead of reading that flag.
    /// </summary>
    public XAction OnNeedToCheckFreeItem { get; } = new();

    /// <summary>The player may bid now, and has not.</summary>
    public bool IsBid { get; private set; }

    /// <summary>His guild fights for a castle, and he has chosen no skill for it.</summary>
    public bool IsAdmin { get; private set; }

    /// <summary>It does, and has reinforced nothing.</summary>
    public bool IsAdminActive { get; private set; }

    /// <summary>A skirmish can be played, or points be given.</summary>
    public bool IsSupport { get; private set; }
    /// <summary>
    /// At least one listed row, of whatever category, also meets its streak.
    /// </summary>
    public bool IsFreeItem { get; private set; }

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    /// <summary>
    /// The closing call works out the first state without waiting for a change.
    /// </summary>
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(UserDataStorage.CastleWarInfo, (_, _) => UpdateIndicator());
        WhileLoggedIn.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateIndicator());
        WhileLoggedIn.Add(ShopManager.OnPurchaseInfoChanged, OnPurchaseInfoChanged);
        UpdateIndicator();
    }

    public void UpdateIndicator()
    {
        OnPurchaseInfoChanged();
        OnUpdateIndicator.DoEach();
    }

    /// <param name="category"><see cref="ShopCategoryTypes.None"/> for the whole shop.</param>
    public bool HasFreeItemInCategory(ShopCategoryTypes category) => m_FreeItemList.Exists(row =>
        (category == ShopCategoryTypes.None || row.CategoryType == category)
        && row.ProductData is { SiegeLimitStreakWinCount: >= 0 } product && CastleWar.DefenceCount >= product.SiegeLimitStreakWinCount);

    private void OnPurchaseInfoChanged()
    {
        PrepareFreeItemList();
        CheckIndicatorState();
    }

    /// <summary>
    /// Clears the list first, as it is filled tab by tab and would otherwise gather the same rows
    /// again at each pass.
    /// </summary>
    private void PrepareFreeItemList()
    {
        var tabs = ShopDisplayTabDataTable.instance;
        m_FreeItemList.Clear();
        for (var index = 0; index < tabs.CastleWarCategoryCount; index++)
        {
            var rows = ShopManager.instance.GetItems(tabs.GetCastleWarDataByIndex(index)!, createCopy: false).Rows;
            m_FreeItemList.AddRange(rows.Where(static row => row.ProductData is { PriceInfo.Price: 0 } product && ShopIndicatorInformation.WaitFor(product) <= 0));
        }
        OnNeedToCheckFreeItem.DoEach();
    }

    private void CheckIndicatorState()
    {
        // Without a character the flags and the dot stay as they were, though the list is already
        // new.
        if (CharacterObjectData is null)
            return;

        IsFreeItem = HasFreeItemInCategory(ShopCategoryTypes.None);
        IsBid = CastleWar.ContentsType == E_SIEGE_OPEN_CONTENTS_TYPE.BID && !CastleWar.IsDefenceGuild(false) && Guild.ChecktGuildAuthMaster() && MayBid(out _)
            && !CastleWar.IsBit(false);
        IsAdmin = CastleWar.MayPrepare && CharacterObjectData.SiegeSpecialize == 0;
        // True only if the guild has an entry and that entry is empty; a guild without one does
        // not match. This flag does not affect the dot.
        IsAdminActive = CastleWar.MayPrepare && CastleWar.SiegeActiveInfoDic.GetValueOrDefault(Guild.Guild.guildNo) is { Count: 0 };
        IsSupport = CanPlaySkirmish() || (CharacterObjectData.SiegeWarPoint > 0 && CastleWar.SiegePointType == CastleWarInformation.E_SIEGE_POINT.CAN);

        // Who may not play the skirmish hears nothing of the castles either.
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.SIEGE_SKIRMISH, 0, 0))
        {
            // Under the lock only this flag is taken back; the others keep what was just worked
            // out.
            IsSupport = false;
            SetIndicatorState(IndicatorState.Lock);
            return;
        }

        // Passing false only asks. With true a mark would be stored as seen, and storing it calls
        // UpdateIndicator, which would lead back into this method.
        var isNew = (!CastleWar.IsDefenceGuild(false) && CastleWar.IsIndicatorBidNew(false)) || CastleWar.IsIndicatorSiegeWarNew(false)
            || CastleWar.IsIndicatorAttackGuild(false) || IsAdmin;
        var needsAttention = CastleWar.IsNewGuildCastle(false) || CastleWar.IsIndicatorAdmin(false) || IsBid || IsFreeItem || IsSupport
            || CastleWar.MayEnterSiege || CastleWar.ContentsType == E_SIEGE_OPEN_CONTENTS_TYPE.HONOR_REWARD;
        // The two answers are joined bit by bit, so the dot can be new and call for attention at
        // once.
        SetIndicatorState((isNew ? IndicatorState.New : IndicatorState.No) | (needsAttention ? IndicatorState.Attention : IndicatorState.No));
    }

    /// <summary>Whether the player's guild is large enough to bid, and otherwise what it lacks.</summary>
    public static bool MayBid(out E_RESULT lack)
    {
        var (guild, config) = (Guild.Guild, CommonConfigDataTable.instance);
        // The level is tested first, so a guild that lacks both hears only of its level. With
        // limits of 3 and 10, level 2 with 5 members gives the level's result, and level 3 with 5
        // members the member count's. A missing setting counts as 0.
        lack = guild.guildLevel < config.FindIntValue("SiegeBidGuildLevelLimit", 0) ? E_RESULT.FAILED_MIN_BIDDING_GUILD_LEVEL
            : guild.memberCount < config.FindIntValue("SiegeBidGuildMemberLimit", 0) ? E_RESULT.FAILED_MIN_BIDDING_GUILD_MEMBER_COUNT
            : E_RESULT.SUCCESSED;
        return lack == E_RESULT.SUCCESSED;
    }

    private static bool CanPlaySkirmish() => DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.SIEGE_SKIRMISH) > 0
        && SiegeSkirmishManager.instance is var skirmishes && skirmishes.Exists() && skirmishes.ContentsType == E_SIEGE_SKIRMISH_CONTENTS_TYPE.SIEGE_SKIRMISH;
}
