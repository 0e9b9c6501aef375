/*
 * Shows one feast and starts its purchase. SetPlazaFeastInfo reads the table row, asks
 * PlazaManager whether the feast is running, and chooses the state from that and from guild
 * membership. A guild change runs it again, while a currency change just recolours the price.
 * EachFrame writes the countdown of a running feast. A click on buy leads to the shop, the guild
 * offer or UI_BuyBuffItem_Plaza.
 */
using Engine;

/// <summary>The panel of one feast: its price, or while it runs who bought it and how long it lasts.</summary>
public sealed class UI_Plaza_Buff : BComponent
{
    private static readonly Color TooDear = Color.FromRgb(0xFF5A46);

    private PlazaFeastData? m_feast;
    private int m_expireEpoch;
    /// <summary>
    /// The whole seconds last written, so that EachFrame formats the text once a second and not in
    /// every frame.
    /// </summary>
    private int m_shownSeconds;

    public Label m_titleText;
    public SceneObject enableGO;
    public Label enableCampText;
    public Image priceTypeImg;
    public Label priceText;
    public SceneObject disableGO;
    public Label disableCampText;
    public Image buffItemImg;
    public SceneObject userInfoGO;
    public Label buyUserIDText;

    public E_PLAZA_BUFF_STATE m_plazaBuffState { get; private set; } = E_PLAZA_BUFF_STATE.E_PLAZA_BUFF_NONE;

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    public void SetPlazaFeastInfo(int index)
    {
        if (PlazaFeastDataTable.instance.GetItemFromPool(index) is not { } feast)
            return;

        m_feast = feast;
        m_titleText.Text = feast.Title;
        priceTypeImg.Sprite = GameResourceManager.instance.GetSpriteFromPool(UtilCode.GetIconName(feast.PriceType));
        priceText.Text = $"{feast.Price:N0}";
        enableCampText.Text = GetEnableCampText(feast.ApplyTarget);
        PlazaFeastDataTable.ShowBuffIcon(buffItemImg, feast);
        UpdatePriceColor();

        // Null when the feast is not running; the expiry is then 0 and the buyer's name empty.
        var running = PlazaManager.instance.GetPlazaFeastOffered(index)?.scPlazaFeastOffered;
        (m_expireEpoch, m_shownSeconds, buyUserIDText.Text) = (running?.expireEpoch ?? 0, 0, running?.buyingCharNick ?? "");
        // A running feast comes before the guild check, so a player without a guild sees its buyer
        // and countdown too.
        SetPlazaBuffState(running is not null ? E_PLAZA_BUFF_STATE.E_PLAZA_ALREADY_BUY
            : IsJoinGuildToBuyBuff(feast) ? E_PLAZA_BUFF_STATE.E_PLAZA_CAN_BUY
            : E_PLAZA_BUFF_STATE.E_PLAZA_NOT_JOIN_GUILD);
    }

    public void OnClick_BuyBuff()
    {
        if (m_feast is null)
            return;
        // Money is checked first: a player who lacks both the price and a guild is sent to buy
        // diamonds.
        if (!IsEnoughCurrencyToBuyBuff(m_feast))
            ShopManager.instance.ShowBuyDiamond();
        else if (!IsJoinGuildToBuyBuff(m_feast))
            OfferGuilds();
        else
            UIManager.instance.GetOrNew<UI_BuyBuffItem_Plaza>().SetPlazaFeastIdx(m_feast.Index);
    }

    public void OnClick_ShowBuffInfo()
    {
        if (m_feast is null)
            return;
        var ownClass = CharacterManager.instance.SelectedCharacterIndex.Value;
        UI_RewardPopupUtility.ShowPopup(RewardItem.CreateRewardItem(E_REWARD_TYPE.BUFF_STATE, m_feast.StateIndex, 1, ownClass, isUnique: false), ownClass, true, null);
    }

    protected override void WhenEnabled()
    {
        // Held in a local so that the listener is removed from the same object it was added to,
        // even if AccountInfo has another value by then.
        var account = Account;
        WhileShown.Add(
            () => account.AddListener(AccountInformation.CurrencyUpdateFlag.All, OnCurrencyChanged, getValue: true),
            () => account.RemoveListener(AccountInformation.CurrencyUpdateFlag.All, OnCurrencyChanged));
        WhileShown.Bind(UserDataStorage.GuildInfo, OnUpdateGuildInfo);
    }

    protected override void EachFrame()
    {
        if (m_plazaBuffState != E_PLAZA_BUFF_STATE.E_PLAZA_ALREADY_BUY)
            return;
        var left = NetworkManager.instance.serverTime.CalcRemainTime(m_expireEpoch);
        // At zero the text stays as it is. The panel leaves this state when SetPlazaFeastInfo runs
        // again, which the rumours tab causes after its expiry check.
        if (left <= TimeSpan.Zero || (int)left.TotalSeconds == m_shownSeconds)
            return;
        m_shownSeconds = (int)left.TotalSeconds;
        // Total hours are used so that days are not lost: 1 day, 2 hours, 3 minutes and 4 seconds
        // reads 26:03:04.
        disableCampText.Text = GetDisableCampText(m_feast!.ApplyTarget, $"{(int)left.TotalHours}:{left.Minutes:00}:{left.Seconds:00}");
    }

    private static bool IsEnoughCurrencyToBuyBuff(PlazaFeastData feast) => Account.GetCurrency(feast.PriceType) >= feast.Price;

    /// <summary>
    /// Feasts for a realm or domain pass without a guild.
    /// </summary>
    private static bool IsJoinGuildToBuyBuff(PlazaFeastData feast) => feast.ApplyTarget != ApplyTargetTypes.GUILD || UserDataStorage.GuildInfo.Value.IsJoinedGuild();

    private static string GetEnableCampText(ApplyTargetTypes applyTarget) => applyTarget switch
    {
        ApplyTargetTypes.GUILD => TextEnum.PLAZA_MSG_03.Text(),
        ApplyTargetTypes.REALM => TextEnum.PLAZA_MSG_04.Text(),
        ApplyTargetTypes.DOMAIN => TextEnum.PLAZA_MSG_28.Text(),
        _ => "",
    };

    private static string GetDisableCampText(ApplyTargetTypes applyTarget, string timeLeft) => applyTarget switch
    {
        ApplyTargetTypes.GUILD => TextEnum.PLAZA_MSG_12.Text(timeLeft),
        ApplyTargetTypes.REALM => TextEnum.PLAZA_MSG_26.Text(timeLeft),
        ApplyTargetTypes.DOMAIN => TextEnum.PLAZA_MSG_27.Text(timeLeft),
        _ => "",
    };

    private static void OfferGuilds()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.PLAZA_MSG_29);
        box.SetOKCancelText(TextEnum.PLAZA_MSG_30.Text(), TextEnum.MSG_COMMON_03.Text());
        box.OnOK = OnClick_MenuGuild;
    }

    private static void OnClick_MenuGuild()
    {
        // While guilds are locked for the player, OK opens nothing.
        if (!UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.GUILD))
            UIManager.instance.PageController.Open<UIPage_Guild>();
    }

    private void SetPlazaBuffState(E_PLAZA_BUFF_STATE state)
    {
        m_plazaBuffState = state;
        // Two layouts serve three states: a player without the needed guild still sees the price,
        // and the click then offers him guilds.
        userInfoGO.Active = disableGO.Active = state == E_PLAZA_BUFF_STATE.E_PLAZA_ALREADY_BUY;
        enableGO.Active = !disableGO.Active;
    }

    private void OnCurrencyChanged(AccountInformation.CurrencyUpdateFlag flag, AccountInformation account) => UpdatePriceColor();

    /// <summary>
    /// Compares the balance with the full price, in the feast's own currency. An empty panel stays
    /// white.
    /// </summary>
    private void UpdatePriceColor() => priceText.Color = m_feast is null || IsEnoughCurrencyToBuyBuff(m_feast) ? Color.White : TooDear;

    private void OnUpdateGuildInfo(GuildInformation guild, ParameterType parameter)
    {
        if (m_feast is null)
            return;
        SetPlazaFeastInfo(m_feast.Index);
        // A player who has left his guild must not go on buying its feast, so an open popup is
        // closed. The comparison limits this to the feast of this panel.
        if (!IsJoinGuildToBuyBuff(m_feast) && PacketFlow.TryGetScreen<UI_BuyBuffItem_Plaza>(out var popup) && popup.Feast == m_feast)
            popup.Close();
    }
}
