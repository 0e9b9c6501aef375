/*
 * Lists the party raids by weekday and attribute, and opens the entry screen for the card that is
 * clicked. The page loads UI_DungeonPartyRaid, whose day tab and stored attribute together pick
 * the raids. A change of either ends in SelectAttributeType, which wraps each raid in a RaidOffer
 * and hands the list to the scroll view, whose slots draw themselves from it. The day must be
 * selected before the attribute is read, because the attribute is remembered per day. The server's
 * clock decides what today is, and the screen and its day tabs each watch it every frame.
 */
using Engine;

[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.DungeonPartyRaidTicket)]
public sealed class UIPage_DungeonPartyRaid : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_DungeonPartyRaid_100757;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_DungeonPartyRaid>();
    }
}

/// <summary>The party raids, a tab for each weekday and one for each attribute. Those of other days can only be looked at.</summary>
public sealed class UI_DungeonPartyRaid : PageScreen
{
    /// <summary>
    /// Bounds the search in UpdateAttributeTabs to the attribute values 0 to 4.
    /// </summary>
    private const int AttributeCount = 5;

    private DayOfWeek m_LastDayOfWeek;

    public UI_ScrollViewTemplate m_ScrollView;
    public UI_DungeonPartyRaidTab m_DayTab;
    public UI_TabControl_Attribute m_AttributeTab;
    public Image m_AttributeBackgroundImg;
    public UI_Preset_Popup_Button m_PresetPopupBtn;
    public Label m_RaidSupportNumText;

    /// <summary>Called once, when <see cref="IsInit"/> turns true.</summary>
    public XAction OnInitFinished { get; } = new();

    public bool IsInit { get; private set; }

    /// <summary>
    /// Asks for one slot per raid and drops the indexes that yield no slot, so there may be fewer
    /// items than raids.
    /// </summary>
    public IEnumerable<UI_DungeonPartyRaidItem> ScrollItems =>
        Enumerable.Range(0, Raids.Count).Select(m_ScrollView.GetSlotByIndexUI<UI_DungeonPartyRaidItem>).OfType<UI_DungeonPartyRaidItem>();

    private static DayOfWeek Today => NetworkManager.ServerNow.DayOfWeek;

    /// <summary>
    /// Until a tab has been chosen, today stands in for it.
    /// </summary>
    private DayOfWeek SelectedDay => (DayOfWeek)(m_DayTab.SelectedIndex ?? (int)Today);

    /// <summary>
    /// Not held in a field: both accessors go through the saved choice for SelectedDay, so the same
    /// property gives another value once the day tab changes.
    /// </summary>
    private E_ATTRIBUTE_OPTION_TYPE SelectedAttributeType
    {
        get => UtilCode.LoadIndunLastSelectedAttributeType(IndunTypes.PartyRaid, SelectedDay);
        set => UtilCode.SaveIndunLastSelectedAttributeType(IndunTypes.PartyRaid, value, SelectedDay);
    }

    /// <summary>
    /// Looked up anew on each read, from the current day and attribute; a list taken before a tab
    /// change does not follow it.
    /// </summary>
    private List<IndunRulePartyRaidDataPair> Raids => RaidsOf(SelectedAttributeType);

    public void ForceSelectAttributeType(E_ATTRIBUTE_OPTION_TYPE attributeType) => m_AttributeTab.OnSelectTab(m_AttributeTab.GetTabIndexByAttributeType((int)attributeType));

    public void OnClick_DayTab(int dayOfWeek)
    {
        // Only a change of tab reloads the list, so a caller who wants a refresh of the open tab
        // must call SelectAttributeType himself.
        if (m_DayTab.SelectedIndex == dayOfWeek)
            return;

        m_DayTab.SelectTab(dayOfWeek);
        // Comes after SelectTab, since it looks up raids for SelectedDay, and before the next
        // line, since it may replace a saved attribute that has no raids.
        UpdateAttributeTabs();
        SelectAttributeType(SelectedAttributeType);
    }

    public void OnClick_AttributeTab(int tabIndex) => SelectAttributeType((E_ATTRIBUTE_OPTION_TYPE)m_AttributeTab.GetAttributeTypeByTabIndex(tabIndex));

    /// <summary>For the last raid that was cleared.</summary>
    public void OnClick_PresetBtn()
    {
        // Takes the last cleared raid in list order, or the first if none is cleared: with the
        // first two of three cleared, the second. An empty list opens nothing.
        if (Raids is [var first, ..] raids)
            UIManager.instance.GetOrNew<UI_Preset_Popup>().UpdateView((raids.FindLast(static raid => raid.RuleData?.ShowingEntryInfo is { IsCleared: true }) ?? first).MapIndex);
    }

    public void OnClickRaidSupportReward() => UI_BMessageBox_Help.Show(
        TextEnum.UI_DungeonPartyRaid_12000808.Text(), TextEnum.UI_DungeonPartyRaid_12000809.Text(), "Icon_PartyRaid_03", Align.Center, true, UI_BMessageBox_Help.ButtonType.PartyRaidReward);

    protected override void WhenStarted()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterDungeon);
        WhileAlive.Add(m_AttributeTab.OnSelectTabEvent, OnClick_AttributeTab);
        WhileAlive.Add(m_PresetPopupBtn.OnClickPresetPopupButton, OnClick_PresetBtn);
        WhileAlive.Add(PresetHandler.OnBindPresetUpdated, OnBindPresetUpdated);
        WhileAlive.Add(IndicatorManager.DungeonPartyRaidIndicatorInformation.OnNeedToCheckNewDungeon, () => m_ScrollView.UpdateRect(true));
        // Set before the first frame, so that EachFrame does not take the start for a change of
        // day.
        m_LastDayOfWeek = Today;
        OnClick_DayTab((int)Today);
        // Turned on after the first list is loaded and before the callbacks run, so they find the
        // screen ready. The callbacks are cleared after one run; code that comes later must check
        // IsInit instead of adding itself.
        IsInit = true;
        OnInitFinished.DoEach();
        OnInitFinished.Clear();
    }

    protected override void WhenDestroyed() => IndicatorManager.DungeonPartyRaidIndicatorInformation?.ClearNewIndicator(-1, E_ATTRIBUTE_OPTION_TYPE.MAX);

    protected override void EachFrame()
    {
        // At midnight on the server the screen jumps to the new day, whichever tab the player was
        // looking at.
        if (m_LastDayOfWeek != Today)
        {
            m_LastDayOfWeek = Today;
            OnClick_DayTab((int)Today);
            // The tab may have been open already, to look at what is open now.
            SelectAttributeType(SelectedAttributeType);
        }
        // Written every frame, so the count follows the tickets without a listener.
        m_RaidSupportNumText.Text = TextEnum.UI_DungeonPartyRaid_17007055.Text(
            DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.RAID_SUPPORT), DungeonAccess.Tickets.GetMaxCount(E_TICKET_TYPE.RAID_SUPPORT));
    }

    private List<IndunRulePartyRaidDataPair> RaidsOf(E_ATTRIBUTE_OPTION_TYPE attribute) =>
        IndunRuleDataTable.instance.GetPartyRaidDataPairList((int)SelectedDay, (int)attribute);

    /// <summary>Chooses an attribute that has raids on that day.</summary>
    private void UpdateAttributeTabs()
    {
        // AttributeTabButtonList and TabButtonList are read with the same index, so both must keep
        // the same order.
        foreach (var (index, button) in m_AttributeTab.AttributeTabButtonList.Index())
        {
            var attribute = (E_ATTRIBUTE_OPTION_TYPE)m_AttributeTab.GetAttributeTypeByTabIndex(index);
            var hasRaids = RaidsOf(attribute).Count > 0;
            // The NONE tab disappears when it has no raids; the other tabs stay visible and are
            // only disabled.
            m_AttributeTab.TabButtonList[index].Owner.Active = hasRaids || attribute != E_ATTRIBUTE_OPTION_TYPE.NONE;
            if (button.Exists())
                button.SetDisable(!hasRaids);
        }
        // The attribute saved for this day may have no raids. Then the lowest value that has some
        // is saved in its place: if only 2 and 4 have raids, 2. If none has, the default value 0
        // is saved and the list stays empty.
        if (Raids.Count == 0)
            SelectedAttributeType = Enumerable.Range(0, AttributeCount).Select(static type => (E_ATTRIBUTE_OPTION_TYPE)type).FirstOrDefault(type => RaidsOf(type).Count > 0);
        m_AttributeTab.SelectTabView(m_AttributeTab.GetTabIndexByAttributeType((int)SelectedAttributeType));
    }

    /// <summary>
    /// Saves the choice first, because Raids below reads it back. Called with the current
    /// attribute, it serves as a refresh.
    /// </summary>
    private void SelectAttributeType(E_ATTRIBUTE_OPTION_TYPE type)
    {
        // The f makes this a float division, about 0.098; integers would give 0 and an invisible
        // background.
        const float Tint = 25 / 255f;
        SelectedAttributeType = type;
        if (Raids is [var first, ..])
            m_PresetPopupBtn.SetPresetGroupByMapIndex(first.MapIndex);
        var attribute = AttributeInfoDataTable.instance.GetItemFromPool((int)type);
        m_AttributeBackgroundImg.Enabled = attribute is not null;
        if (attribute is not null)
            m_AttributeBackgroundImg.Color = attribute.AttributeColor with { A = Tint };
        // IsToday is fixed in each offer when the list is built, so a new day needs a new list and
        // not just a redraw.
        m_ScrollView.SetData(Raids.Select(raid => new RaidOffer(raid, SelectedDay == Today)).ToList());
        m_ScrollView.UpdateRect(true);
        m_ScrollView.NormalizedPosition = new(1, 0);
    }

    private void OnBindPresetUpdated(BindPreset binding)
    {
        // The first raid speaks for the whole list, as it does when SelectAttributeType sets the
        // preset group. Bindings of other groups cause no redraw.
        if (Raids is [{ SceneData: { } scene }, ..] && scene.PresetGroup == binding.presetGroup)
            m_ScrollView.UpdateRect(true);
    }
}

/// <summary>A raid of the list.</summary>
public sealed record RaidOffer(IndunRulePartyRaidDataPair Raid, bool IsToday);

/// <summary>The card of a raid.</summary>
public sealed class UI_DungeonPartyRaidItem : ScrollViewSlot
{
    private RaidOffer? m_DataSource;

    public Image m_ImageBoss;
    public Image m_ImageLevel;
    public Image m_AttributeIcon;
    public Label m_TextMapName;
    public Label m_TextTicketCost;
    public Label m_TextDifficulty;
    public Label m_TextAttack;
    public Label m_TextDefence;
    public LocaleText m_TextAttributeTitle;
    public Label m_TextAttribute;
    public Label m_TextPlayerCount;
    public SceneObject m_ButtonEnter;
    public SceneObject m_ButtonView;
    public SceneObject m_LockMark;
    public Label m_TextLock;

    public IndunRuleData? Data => m_DataSource?.Raid.RuleData;

    /// <summary>
    /// False without data too. Enter button, view button, lock mark and click all depend on it, so
    /// what is shown and what a click does agree.
    /// </summary>
    private bool CanOpen => Data is { CanEnter: true };

    public override void UpdateView(object? data, bool isSelected)
    {
        m_DataSource = data as RaidOffer;
        // Null or data of another type has already cleared m_DataSource, so a click does nothing,
        // while the card keeps its last look.
        if (m_DataSource is not { Raid: { SceneData: { } scene, RuleData: { } rule, PartyRaidData: { } raid }, IsToday: var isToday })
            return;

        (m_ImageBoss.Sprite, m_ImageLevel.Sprite) = (DungeonLooks.SpriteOf(raid.PortraitIcon), DungeonLooks.SpriteOf(raid.BossGrade.ToBossGradeSprite()));
        DungeonLooks.ShowIcon(m_AttributeIcon, DungeonLooks.AttributeOf(rule));
        (m_TextMapName.Text, m_TextTicketCost.Text) = (scene.SceneName, StringUtil.StringThousandsSeperate(rule.TicketCountPerEnter));
        DungeonLooks.ShowPresetNeeds(m_TextDifficulty, m_TextAttack, m_TextDefence, rule);
        m_TextAttributeTitle.Owner.Active = m_TextAttribute.Owner.Active = rule.attribute_type != E_ATTRIBUTE_OPTION_TYPE.NONE;
        DungeonLooks.ShowAttributeNeed(m_TextAttributeTitle, m_TextAttribute, rule);
        m_TextPlayerCount.Text = PartyMatchingManager.GetMatchUserCountText(PartyMatchingManager.PartyMatchTypes.DungeonPartyRaid, scene.SceneID);
        (m_ButtonEnter.Active, m_ButtonView.Active) = (isToday && CanOpen, !isToday && CanOpen);
        (m_LockMark.Active, m_TextLock.Text) = (!CanOpen, rule.LockReason);
    }

    public void PerformClick() => btnEnter_Click();

    public void btnEnter_Click()
    {
        // CanOpen implies that m_DataSource is set, which is why the ! holds. A raid of another
        // day opens as well, but IsToday then makes the entry screen a mere view.
        if (CanOpen)
            UIPage_DungeonPartyRaidEnter.OpenFor(m_DataSource!.Raid, m_DataSource.IsToday);
    }
}

/// <summary>A tab for each weekday, from Sunday. Today's has a mark of its own.</summary>
public sealed class UI_DungeonPartyRaidTab : BComponent
{
    /// <summary>
    /// Null at first, which equals no weekday, so the first frame sets the marks.
    /// </summary>
    private DayOfWeek? m_LastDayOfWeek;

    public UI_DungeonPartyRaidTabButton[] DayButtons = [];

    /// <summary>Null before the first choice.</summary>
    public int? SelectedIndex { get; private set; }

    public void SelectTab(int index)
    {
        SelectedIndex = index;
        // The place in DayButtons is the weekday's number, so the array must run from Sunday at 0
        // to Saturday at 6.
        foreach (var (day, button) in DayButtons.Index())
            button.Selected.Enabled = day == index;
    }

    protected override void EachFrame()
    {
        var today = NetworkManager.ServerNow.DayOfWeek;
        if (today == m_LastDayOfWeek)
            return;
        m_LastDayOfWeek = today;
        foreach (var (day, button) in DayButtons.Index())
            button.Today.Active = day == (int)today;
    }
}

public sealed class UI_DungeonPartyRaidTabButton : BComponent
{
    public Image Selected;
    public SceneObject Today;
}
