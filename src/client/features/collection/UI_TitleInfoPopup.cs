/*
 * Lists the titles of the chosen grade, shows the details of the selected one, and sends the
 * requests to wear, take off or claim it. Requests change nothing here themselves: the view is
 * rebuilt by UpdateAll, which WhenStarted binds to title and item list changes. UpdateList
 * filters, sorts and fills the scroll view, then restores the selection and the tab marks;
 * UpdateTitleInfo fills the detail side. Both rest on m_SelectedTitleIndex, which holds a title's
 * index and so survives sorting and a change of tab. UI_TitleItem draws one row.
 */
using Engine;

/// <summary>The titles of the character's realm: which ones it owns, what each gives, and the one to wear.</summary>
public sealed partial class UI_TitleInfoPopup : UIPopup
{
    public enum SortTypes
    {
        Order = 0,
        Name = 1,
    }

    public enum SortDirections
    {
        Asc = 0,
        Desc = 1,
    }

    /// <summary>
    /// In the order shown, so a position found in it is also the row number that the scroll view
    /// expects.
    /// </summary>
    private List<CharacterTitleData> m_DataSource = [];
    /// <summary>
    /// The index of a title, not a row. It may name a title that the current tab leaves out, or be
    /// 0 when none is worn at the start.
    /// </summary>
    private int m_SelectedTitleIndex;

    /// <summary>The first is for all grades, the others for one each.</summary>
    public UI_Tab m_Tab;
    public UI_ScrollViewTemplate m_TitleListScrollView;
    public SortControllers m_SortController = new();
    public SceneObject m_Detail, m_Hint;
    public Image m_Icon;
    public Label m_NameText, m_DescriptionText, m_StatusText, m_RemainTimeText;
    public TitleColorChanger m_NameTextColorChanger;
    public TitleBackground m_TitleBackground = new();
    public Button m_RegistButton, m_RegistButtonDisable, m_ReleaseButton, m_ClaimButton;

    private static CharacterTitleDataTable Titles => CharacterTitleDataTable.instance;

    private static TitleIndicatorInformation Indicator => IndicatorManager.TitleIndicatorInformation;

    /// <summary>
    /// 0 means that no title is worn, and is also the answer when there is no selected character.
    /// </summary>
    private static int WornIndex => CharacterManager.instance.GetSelectedCharacterObjectData()?.TitleIndex ?? 0;

    /// <summary>
    /// The list takes its grade from m_Tab.SelectedIndex, so the tab must already have moved when
    /// this runs.
    /// </summary>
    public void OnSelectGrade(int tab)
    {
        UpdateList();
        EnsureWornTitle();
    }

    /// <summary>
    /// With no title worn the request goes out at once. Otherwise the player is first asked about
    /// the title that would be replaced, and Wear runs only on OK.
    /// </summary>
    public void OnClickRegistTitle()
    {
        if (WornIndex < 1)
        {
            Wear();
            return;
        }

        var question = TextEnum.MESSAGE_UI_TitleInfoPopup_04.Text(Titles.GetCharacterTitleNameByIndex(WornIndex, false));
        UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), NounSubstitutionUtil.instance.Do(question).text).OnOK = Wear;
    }

    /// <summary>
    /// Index 0 stands for no title, which matches the test for below 1 in OnClickRegistTitle.
    /// </summary>
    public void OnClickReleaseTitle() => PacketFlow_Title.CS_CharacterTitleChange(0);

    /// <summary>
    /// Looks the claim up again at the click, so a reward that is no longer open gives null and
    /// nothing is sent.
    /// </summary>
    public void OnClickClaimTitle() => FindClaim(m_SelectedTitleIndex)?.Invoke();

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    protected override void WhenStarted()
    {
        m_SelectedTitleIndex = WornIndex;
        // Opens on the tab of the worn title's grade, or on tab 0 with all grades if none is worn
        // or the table has no list yet.
        m_Tab.SelectedIndex = Titles.ItemList?.Find(static title => title.index == WornIndex)?.Grade ?? 0;
        m_SortController.Initialize(SortDirections.Desc, UpdateList);
        m_TitleListScrollView.SetOnClickSlot((_, title) => Select((CharacterTitleData)title!));
        WhileAlive.BindTitle(UpdateAll);
        WhileAlive.Add(Titles.OnChangedItemList, UpdateAll);
        // The tick refreshes only the remaining time. The second action takes off the handler that
        // the first puts on, so the ticker does not keep calling a closed popup.
        WhileAlive.Add(() => TickingManager.Tick_1Sec += UpdateRemainTime, () => TickingManager.Tick_1Sec -= UpdateRemainTime);
        UpdateAll();
        EnsureWornTitle();
    }

    protected override void WhenDestroyed()
    {
        Indicator.ClearNewIndicator();
        base.WhenDestroyed();
    }

    /// <summary>
    /// Grade 0 is the tab for all: a title of grade 3 passes for 0 and 3, but not for 2.
    /// </summary>
    private static bool IsOfGrade(CharacterTitleData title, int grade) => grade == 0 || title.Grade == grade;

    /// <summary>Owned titles come first.</summary>
    private static List<CharacterTitleData> Sort(IEnumerable<CharacterTitleData> titles, SortTypes type, SortDirections direction) =>
    [
        .. ((type, direction) switch
        {
            (SortTypes.Order, SortDirections.Asc) => titles.OrderBy(static title => title.Grade).ThenBy(static title => title.OrderAtGrade),
            (SortTypes.Order, _) => titles.OrderByDescending(static title => title.Grade).ThenByDescending(static title => title.OrderAtGrade),
            (_, SortDirections.Asc) => titles.OrderBy(static title => title.Name, StringComparer.InvariantCulture),
            _ => titles.OrderByDescending(static title => title.Name, StringComparer.InvariantCulture),
        }).OrderByDescending(static title => title.InGameData.Enable),
    ];

    /// <summary>Claims the title as the reward of an achievement or a mission that is reached; null if it is none.</summary>
    private static Action? FindClaim(int titleIndex)
    {
        // Achievements are searched before missions, so if both could give the title, the
        // achievement is claimed. The returned action keeps the entry found now.
        if (AchieveManager.instance.AllAchieveDataDic.Values.FirstOrDefault(data => data.IsReadyComplete && Gives(data.record.RewardInfo)) is { } achievement)
            return () => AchieveManager.instance.SendAchieveComplete(achievement.record.Index);
        if (MissionManager.instance.MissionListByType.SelectMany(static list => list).FirstOrDefault(data => data.IsDone && Gives(data.Record.RewardInfo)) is { } mission)
            return () => PacketFlow_Mission.Send_CS_MissionComplete(mission.index, false, 0);
        return null;

        bool Gives(RewardInformation reward) => reward.Type == E_REWARD_TYPE.CHARACTER_TITLE && reward.RefIndex == titleIndex;
    }

    private void Wear() => PacketFlow_Title.CS_CharacterTitleChange(m_SelectedTitleIndex);

    private void UpdateAll()
    {
        UpdateList();
        UpdateTitleInfo();
    }

    private void UpdateList()
    {
        // Sort orders by ownership last, and LINQ's ordering is stable, so the chosen order holds
        // within each half. Descending grades 3 (not owned), 2 and 1 (both owned) come out as 2,
        // 1, 3.
        m_DataSource = Sort((Titles.ItemList ?? []).Where(title => IsOfGrade(title, m_Tab.SelectedIndex)), m_SortController.CurrentSortType, m_SortController.CurrentSortDirection);
        m_TitleListScrollView.SetData(m_DataSource);
        // Must follow SetData, because the selected title may now stand in another row.
        ShowSelection();
        UpdateTabMarks();
    }

    private void ShowSelection()
    {
        m_TitleListScrollView.InitializeSelectedDataIndex();
        // FindIndex gives -1 when the tab does not hold the selected title. No row is then marked,
        // while the details go on showing it.
        m_TitleListScrollView.SetSelectedDataIndex(m_DataSource.FindIndex(title => title.index == m_SelectedTitleIndex));
    }

    private void EnsureWornTitle()
    {
        // Scrolls only if the worn title is in the list; with -1 the pattern fails and the list
        // stays where it is.
        if (m_DataSource.FindIndex(static title => title.index == WornIndex) is >= 0 and var row)
            m_TitleListScrollView.Ensure(row, true);
    }

    private void UpdateTabMarks()
    {
        List<CharacterTitleData> owned = [.. (Titles.ItemList ?? []).Where(static title => title.InGameData.Enable)];
        // The position of a tab serves as its grade, so tab 0 collects all owned titles.
        foreach (var (grade, tab) in m_Tab.TabNodes.Index())
        {
            var ofGrade = owned.FindAll(title => IsOfGrade(title, grade));
            tab!.IsNew = ofGrade.Exists(static title => Indicator.IsNewTitle(title.index));
            // The new mark wins over the attention mark. Attention asks the player to wear
            // something: with no title worn and two old owned titles of grade 2, tabs 0 and 2 get
            // it.
            tab.IsAttention = !tab.IsNew && WornIndex < 1 && ofGrade.Count > 0;
        }
    }

    private void Select(CharacterTitleData title)
    {
        m_SelectedTitleIndex = title.index;
        // A true result means that a new mark went away, so rows and tab marks have to be rebuilt.
        // Otherwise moving the selection is enough.
        if (Indicator.RemoveNewIndicator(title.index))
            UpdateList();
        else
            ShowSelection();
        UpdateTitleInfo();
    }

    private void UpdateTitleInfo()
    {
        // Null when the index belongs to no title, as with 0 at the start; the hint then takes the
        // place of the details.
        var title = Titles.GetCharacterTitleDataByIndex(m_SelectedTitleIndex);
        (m_Detail.Active, m_Hint.Active) = (title is not null, title is null);
        if (title is null)
            return;

        GameResourceManager.instance.GetSpriteFromPoolAsync(title.Icon, m_Icon);
        m_NameText.Text = title.Name;
        m_NameTextColorChanger.UpdateColor(title.NameColor, title.NameChangeColors, title.NameChangeColorTime);
        m_TitleBackground.UpdateView(true, title.NameBackground, title.NameBackgroundIcon, title.NameBackgroundColor);
        (m_DescriptionText.Text, m_StatusText.Text) = (title.Description, title.GetStatusText());
        var (isOwned, isWorn) = (title.InGameData.Enable, title.index == WornIndex);
        // Of the four buttons one fits each case: claim if not owned but a reward is waiting, the
        // disabled one if not owned and nothing waits, regist if owned, release if worn.
        m_ClaimButton.ShowIf(!isOwned && FindClaim(title.index) is not null);
        // Reads the claim button's state, so it has to come after the line that sets it.
        m_RegistButtonDisable.ShowIf(!isOwned && !m_ClaimButton.Owner.Active);
        m_RegistButton.ShowIf(isOwned && !isWorn);
        m_ReleaseButton.ShowIf(isOwned && isWorn);
        // Fills the time at once instead of leaving the former title's text until the next tick.
        UpdateRemainTime();
    }

    /// <summary>
    /// Empty for a title without an expiry and when no title is selected.
    /// </summary>
    private void UpdateRemainTime() =>
        m_RemainTimeText.Text = Titles.GetCharacterTitleDataByIndex(m_SelectedTitleIndex) is { InGameData: { HasExpireTime: true } owned } ? TextOf(owned.ExpireTime - InGameEventInformation.Now) : "";

    /// <summary>
    /// The largest unit above zero picks the text: 1 day 2:05 gives days, hours and minutes, 2:05
    /// gives hours and minutes. 45 seconds, zero and a time already past all fall to the
    /// last-minute text.
    /// </summary>
    private static string TextOf(TimeSpan left) => left switch
    {
        { Days: > 0 } => TextEnum.MESSAGE_UI_TitleInfoPopup_03.Text(left.Days, left.Hours, left.Minutes),
        { Hours: > 0 } => TextEnum.MESSAGE_UI_TitleInfoPopup_02.Text(left.Hours, left.Minutes),
        { Minutes: > 0 } => TextEnum.MESSAGE_UI_TitleInfoPopup_01.Text(left.Minutes),
        _ => TextEnum.Title_LastMinute.Text(),
    };
}

/// <summary>A title in the list.</summary>
public sealed class UI_TitleItem : ScrollViewSlot
{
    public Button m_CurrentButton;
    public Image m_Icon;
    public Label m_NameText;
    public Color m_NameColor_Current = Color.White, m_NameColor_Enable = Color.White, m_NameColor_Disable = Color.White;
    public Image m_Back_Selected, m_Back_Normal;
    public SceneObject m_Tag_New, m_Tag_Current, m_Arrow;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CharacterTitleData title)
            return;

        // Without a selected character the right side is null, which equals no index, so no row
        // counts as worn.
        var (isOwned, isWorn) = (title.InGameData.Enable, title.index == CharacterManager.instance.GetSelectedCharacterObjectData()?.TitleIndex);
        m_NameText.Text = title.Name;
        m_NameText.Color = isWorn ? m_NameColor_Current : isOwned ? m_NameColor_Enable : m_NameColor_Disable;
        // The icon has no colour of its own for the worn title and takes the one for owned titles.
        m_Icon.Color = isWorn || isOwned ? m_NameColor_Enable : m_NameColor_Disable;
        GameResourceManager.instance.GetSpriteFromPoolAsync(title.Icon, m_Icon);
        (m_Back_Selected.Owner.Active, m_Back_Normal.Owner.Active) = (isSelected, !isSelected);
        // The button must point at the background that is visible, since the other one was just
        // switched off.
        m_CurrentButton.Target = isSelected ? m_Back_Selected : m_Back_Normal;
        (m_Tag_New.Active, m_Tag_Current.Active, m_Arrow.Active) = (IndicatorManager.TitleIndicatorInformation.IsNewTitle(title.index), isWorn, !isWorn);
    }
}
