/*
 * Shows a currency's icon, name and amount in one row, or a ticket's count and the time to its
 * next refill. SetCurrencyType gives the row its currency and subscribes it either to the
 * account's amount or to the realm's tickets; the callbacks then write the texts. Enabled serves
 * as the switch for the countdown, so changing it elsewhere would start or stop the clock.
 * Subscriptions last until the next SetCurrencyType or the end of the row.
 */
using System.Globalization;
using Engine;

/// <summary>One currency with its amount, or one kind of ticket with the time to the next. It is enabled only while it counts down.</summary>
public sealed class UI_GameSystemTopBar_CurrencyItem : BComponent
{
    public const string PAID_DIAMOND_TAG_SPRITE_NAME = "Tag_CurrencyCharge";
    public const string FREE_DIAMOND_TAG_SPRITE_NAME = "Tag_CurrencyFree";

    private readonly Subscriptions m_subscriptions = new();
    private CurrencyType m_CurrencyType;
    private RemainTime m_TicketRefillRemainTime;
    private StringUtil.UpdateTimeData m_shownTime = new(-1, -1);

    public Image m_IconImage;
    public Image m_TagImage;
    public Label m_NameText;
    public Label m_TimeText;
    public Label m_CountText;

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    public void SetCurrencyType(CurrencyInfoData info)
    {
        // Rows are used again for other currencies, so the old subscription must go before the
        // type changes; otherwise its callback would write into the new row.
        m_subscriptions.Clear();
        m_CurrencyType = info.CurrencyType;
        m_IconImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(info.TopbarIconName);
        m_TagImage.Enabled = m_CurrencyType is CurrencyType.UserCashPaid or CurrencyType.UserCashFree;
        if (m_TagImage.Enabled)
            m_TagImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(m_CurrencyType == CurrencyType.UserCashPaid ? PAID_DIAMOND_TAG_SPRITE_NAME : FREE_DIAMOND_TAG_SPRITE_NAME);
        m_NameText.Text = NameOf(m_CurrencyType);
        // Comes last because Subscribe and the callbacks read m_CurrencyType.
        Subscribe();
    }

    public void OnCurrencyChanged(AccountInformation.CurrencyUpdateFlag flag, AccountInformation account)
    {
        m_CountText.Text = UtilCode.GetCurrencyText(m_CurrencyType, account.GetCurrency(m_CurrencyType, 0));
        // The row may have counted down for a ticket before; amounts have no timer.
        ShowCountdown(false);
    }

    public void OnTicketChanged(TicketInfos.TicketInfo info)
    {
        // More than the maximum is coloured: 7 of 5 puts the 7 in green, while 3 of 5 is a plain
        // "3/5". At 5 of 5 there is neither colour nor countdown.
        m_CountText.Text = string.Format(CultureInfo.InvariantCulture, info.Count > info.Max ? "<color=#3dff00ff>{0}</color>/{1}" : "{0}/{1}", info.Count, info.Max);
        // Only tickets that refill by interval count down. A ticket type without a table row fails
        // the pattern and shows no time.
        if (info.Count < info.Max && TicketDataTable.instance.Get((int)info.TicketType) is { RefillType: E_TICKET_REFILL.INTERVAL })
            StartUpdateTicketRemainTime();
        else
            ShowCountdown(false);
    }

    public void StartUpdateTicketRemainTime()
    {
        // Without a selected realm there is no time to read, so the countdown is turned off.
        if (Account.SelectedRealm is { } realm)
            m_TicketRefillRemainTime = realm.TicketInfos.GetRemainTimeToNext(TicketInfos.GetTicketType(m_CurrencyType));
        ShowCountdown(Account.SelectedRealm is not null);
    }

    /// <summary>
    /// m_shownTime goes in by reference, so what was shown last is carried from one frame to the
    /// next.
    /// </summary>
    protected override void EachFrame() => StringUtil.TryUpdateTimeFormat(m_TimeText, m_TicketRefillRemainTime, ref m_shownTime);

    protected override void WhenDestroyed() => m_subscriptions.Clear();

    /// <summary>
    /// Looks for a ticket's item name first. Failing that, it takes the first reward type that
    /// converts to this currency, or the enum's default value if none does.
    /// </summary>
    private static string NameOf(CurrencyType type) => TicketDataTable.instance.Get((int)TicketInfos.GetTicketType(type))?.ItemName
        ?? Enum.GetValues<E_REWARD_TYPE>().FirstOrDefault(reward => UtilCode.ConvertToCurrencyType(reward, 0) == type).ToDisplayString(E_TICKET_TYPE.NONE);

    /// <summary>
    /// A currency in neither this list nor that of IsAmount gets its icon and name but no
    /// subscription, so a new type has to be entered in one of them.
    /// </summary>
    private static bool IsTicket(CurrencyType type) => type is CurrencyType.DungeonPartyRaidTicket or CurrencyType.ArenaTicket or CurrencyType.DayOfWeekTicket
        or CurrencyType.QuestTicket or CurrencyType.DungeonClearTicket or CurrencyType.InfiltrationTicket or CurrencyType.DungeonTicket
        or CurrencyType.EliteDungeonTicket or CurrencyType.ColosseumTicket or CurrencyType.EternalSanctumTicket_Single or CurrencyType.EternalSanctumTicket_Guild
        or CurrencyType.GuildDungeon or CurrencyType.SiegeVisit or CurrencyType.SiegeSkirmish or CurrencyType.GenocideDungeon or CurrencyType.GenocideDungeonRaid
        or CurrencyType.HolyDungeon or CurrencyType.DailyQuestClearTicket or CurrencyType.EventDungeonTicket or CurrencyType.EventRaidTicket;

    private static bool IsAmount(CurrencyType type) => type is CurrencyType.HonorPoint or CurrencyType.CharacterCash or CurrencyType.Gold or CurrencyType.Opal
        or CurrencyType.UserCash or CurrencyType.GuildMark or CurrencyType.RelicPiece or CurrencyType.ArenaCoin or CurrencyType.Emerald or CurrencyType.Sapphire
        or CurrencyType.SiegeWarPoint or CurrencyType.UserCashPaid or CurrencyType.UserCashFree;

    private void Subscribe()
    {
        // Held in a local so that the listener is removed from the very account it was added to,
        // even if Account returns another one by then.
        var account = Account;
        if (IsAmount(m_CurrencyType))
        {
            var flag = AccountInformation.GetCurrencyUpdateFlag(m_CurrencyType);
            m_subscriptions.Add(() => account.AddListener(flag, OnCurrencyChanged, getValue: true), () => account.RemoveListener(flag, OnCurrencyChanged));
        }
        else if (IsTicket(m_CurrencyType) && account.SelectedRealm is { } realm)
        {
            m_subscriptions.Bind(realm.TicketInfos, TicketInfos.GetTicketType(m_CurrencyType), OnTicketChanged);
        }
    }

    /// <summary>
    /// Disables the component and not its object: the row stays visible and subscribed, and a later
    /// ticket change can start the clock again.
    /// </summary>
    private void ShowCountdown(bool isCounting) => Enabled = m_TimeText.Enabled = isCounting;
}
