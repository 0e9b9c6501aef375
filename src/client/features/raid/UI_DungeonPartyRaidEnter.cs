/*
 * Shows one party raid in detail and starts the way into it with an automatic or manual party.
 * OpenFor opens the page, which loads the screen, and then hands it the raid and whether it may be
 * entered. Show keeps both and draws them through UpdateView, which runs again when the account
 * data or the server's weekday changes. Both party buttons end in Enter, which prepares the shared
 * managers before it asks for entry.
 */
using Engine;
using RatingTypes = IndunRulePartyRaidData.RatingTypes;

public sealed class UIPage_DungeonPartyRaidEnter : UIPage_EventDungeonEnter
{
    /// <param name="canEnter">False shows it only.</param>
    public static void OpenFor(IndunRulePartyRaidDataPair raid, bool canEnter)
    {
        // The page has to be opened before the lookup, since its OnOpen loads the screen that is
        // looked up.
        UIManager.instance.PageController.Open<UIPage_DungeonPartyRaidEnter>().SetMapIndex(raid.MapIndex);
        if (PacketFlow.TryGetScreen<UI_DungeonPartyRaidEnter>(out var screen))
            screen.Show(raid, canEnter);
    }

    protected override void OnOpen() => LoadUI<UI_DungeonPartyRaidEnter>();
}

/// <summary>A raid with its needs, its reward for each grade, and the ways into a party for it.</summary>
public sealed class UI_DungeonPartyRaidEnter : PageScreen
{
    /// <summary>As the rewards stand on the screen.</summary>
    private static readonly RatingTypes[] Grades = [RatingTypes.C, RatingTypes.B, RatingTypes.A, RatingTypes.S];

    private IndunRulePartyRaidDataPair? m_DataSource;
    /// <summary>
    /// Comes from the caller at first and is worked out anew by EachFrame when the weekday changes.
    /// </summary>
    private bool m_CanEnter;
    private DayOfWeek m_LastDayOfWeek;

    public Label TextMapName;
    public Image ImageDungeonIcon;
    public Image ImageDungeonLevel;
    public UI_AttributeIcons DungeonAttributeIcons;
    public Label TextDungeonLevel;
    public Label TextRecommendedAttackPower;
    public Label TextRecommendedDefencePower;
    public LocaleText TextRecommendedAttributeTitle;
    public Label TextRecommendedAttributeValue;
    public UI_ItemSlotHolder[] RewardSlotHolders = [];
    public Label[] TextRewardGradeDescriptions = [];
    public Label TextRewardExp;
    public Label TextRewardGold;
    public Image TicketImage;
    public Label TicketTitleText;
    public Label TicketCountText;
    public Label TextPlayerCount;
    public Button ButtonPartyAuto;
    public Button ButtonPartyManual;
    public Label TextPartyMatchStart;
    public SceneObject ClosedWarning;

    public void Show(IndunRulePartyRaidDataPair raid, bool canEnter)
    {
        (m_DataSource, m_CanEnter, m_LastDayOfWeek) = (raid, canEnter, NetworkManager.ServerNow.DayOfWeek);
        // Only an event raid replaces the currencies in the top bar, to show its own ticket; for
        // others the bar is left as it is.
        if (raid.RuleData is { IsEvent: true })
            ShowEventCurrencies();
        UpdateView();
    }

    public static void ShowEventCurrencies() => UIManager.instance.uiGameSystemTopBar.currencyCollection!.UpdateCurrencyOrder(
        [CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.EventRaidTicket]);

    public void OnClickHelp() => UI_BMessageBox_Help.Show(
        TextEnum.UI_DungeonPartyRaidEnter_12000014.Text(), TextEnum.UI_DungeonPartyRaidEnter_12000016.Text(),
        m_DataSource?.PartyRaidData?.BossGrade.ToBossGradeSprite() ?? "", Align.Center, true, UI_BMessageBox_Help.ButtonType.None);

    public void OnClickPartyAuto() => Enter(isManualParty: false);

    public void OnClickPartyManual() => Enter(isManualParty: true);

    protected override void WhenEnabled()
    {
        // May fire before Show has supplied a raid; UpdateView then returns without drawing.
        WhileShown.Listen(UserDataStorage.AccountInfo, (_, _) => UpdateView());
        WhileShown.CaptionPartyButton(TextPartyMatchStart);
    }

    protected override void WhenStarted()
    {
        foreach (var slot in RewardSlotHolders)
            slot.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
    }

    protected override void EachFrame()
    {
        // A screen left open past midnight asks the raid itself whether the new day is one of its
        // open days. The buttons and the warning change accordingly; without raid data, entry is
        // closed.
        if (NetworkManager.ServerNow.DayOfWeek is var today && today != m_LastDayOfWeek)
        {
            (m_LastDayOfWeek, m_CanEnter) = (today, m_DataSource?.PartyRaidData?.IsOpenDay() == true);
            UpdateView();
        }
    }

    private void UpdateView()
    {
        // All three parts must be present; if one is missing, the screen keeps what it showed
        // before.
        if (m_DataSource is not { SceneData: { } scene, RuleData: { } rule, PartyRaidData: { } raid })
            return;

        TextMapName.Text = scene.SceneName;
        DungeonLooks.ShowPicture(ImageDungeonIcon, scene);
        ImageDungeonLevel.Sprite = DungeonLooks.SpriteOf(raid.BossGrade.ToBossGradeSprite());
        DungeonAttributeIcons.SetIndunRuleData(rule);
        DungeonLooks.ShowPresetNeeds(TextDungeonLevel, TextRecommendedAttackPower, TextRecommendedDefencePower, rule);
        TextRecommendedAttributeTitle.Owner.Active = TextRecommendedAttributeValue.Owner.Active = rule.attribute_type != E_ATTRIBUTE_OPTION_TYPE.NONE;
        DungeonLooks.ShowAttributeNeed(TextRecommendedAttributeTitle, TextRecommendedAttributeValue, rule);
        ShowRewards(rule, raid);
        ShowTickets(rule);
    }

    private void ShowRewards(IndunRuleData rule, IndunRulePartyRaidData raid)
    {
        // Ordered to match Grades, so RewardHp4 belongs to C and RewardHp1 to S. Changing one
        // order without the other would put a share beside the wrong reward.
        float[] shares = [raid.RewardHp4, raid.RewardHp3, raid.RewardHp2, raid.RewardHp1];
        // The place indexes the shares, the slots and the descriptions alike, so both arrays set
        // on the screen need at least four entries.
        foreach (var (place, grade) in Grades.Index())
        {
            RewardSlotHolders[place].UpdateView(RewardItem.CreateRewardItem(
                raid.GetRewardType(grade), raid.GetRewardRefIndex(grade), raid.GetRewardAmount(grade), DungeonAccess.Character?.CharacterTableIndex ?? 0, isUnique: false));
            // Shares are fractions, shown as whole percents: 0.25 becomes 25%.
            TextRewardGradeDescriptions[place].Text = $"{shares[place] * 100:0}%{TextEnum.UI_DungeonPartyRaidEnter_12000058.Text()}";
        }
        (TextRewardExp.Text, TextRewardGold.Text) = (StringUtil.StringThousandsSeperate(rule.RewardExp), StringUtil.StringThousandsSeperate(rule.RewardGold));
    }

    private void ShowTickets(IndunRuleData rule)
    {
        TicketImage.Sprite = DungeonLooks.IconOf(rule.TicketCurrency);
        TicketTitleText.Text = (rule.IsEvent ? TextEnum.UI_DungeonPartyRaidEnter_17030023 : TextEnum.PartyRaid_17001713).Text();
        TicketCountText.Text = DungeonText.Tickets(rule.TicketType);
        TextPlayerCount.Text = PartyMatchingManager.GetMatchUserCountText(PartyMatchingManager.PartyMatchTypes.DungeonPartyRaid, rule.RefMapIndex);
        // The buttons and the warning are opposites: either both ways into a party are offered, or
        // the warning stands alone.
        ButtonPartyAuto.Owner.Active = ButtonPartyManual.Owner.Active = m_CanEnter;
        ClosedWarning.Active = !m_CanEnter;
    }

    private void Enter(bool isManualParty)
    {
        // Does nothing without a raid or while CheckPlayerBattleMode reports true. The raid is
        // kept in a local, so Go enters the one that was clicked even if the screen has moved on
        // to another.
        if (m_DataSource is not { } raid || SceneManager.instance.CheckPlayerBattleMode())
            return;

        // Both values are set before either branch, so they are in place whether Go runs directly
        // or as the callback.
        FieldManager.instance.PartyRaidController.DataSource = raid;
        IndunManager.instance.ShopEntryType = IndunEntryType.RaidParty;
        // A player in a quest squad is asked to leave it first; Go is handed over as the callback
        // instead of being called here.
        if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, Go);
        else
            Go();

        void Go() => IndunManager.instance.RaidPartyDungeonEnter(raid.MapIndex, isManualParty);
    }
}
