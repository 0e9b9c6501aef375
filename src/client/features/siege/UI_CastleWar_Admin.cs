/*
 * Shows how the guild prepares its siege: a gauge for its siege level, two pages below it, and
 * popups that explain the effects and rank the payers. UI_CastleWar_Admin finds its pages as
 * ICastleWar_Admin components on m_SubPanels; SelectPanel starts them and opens the first tab, and
 * each tab change then shows one panel and calls its UpdatePage. The skill page and the leader
 * board also refresh themselves while shown, from the values in UserDataStorage. The two effect
 * popups are opened first and filled by a call to Set with the index of the skill or
 * reinforcement.
 */
using Engine;
using static E_SIEGE_OPEN_CONTENTS_TYPE;

/// <summary>One of the two pages of <see cref="UI_CastleWar_Admin"/>.</summary>
public interface ICastleWar_Admin
{
    /// <summary>
    /// Sets the click handler and fills the page. SelectPanel calls it before any tab is opened.
    /// </summary>
    void StartPage();

    /// <summary>
    /// Fills the page from the current data; it may run any number of times after StartPage.
    /// </summary>
    void UpdatePage();
}

/// <summary>How the guild prepares its siege: its siege level, and below it the reinforcements and the skills to choose from.</summary>
public sealed class UI_CastleWar_Admin : UIBase, ICastleWar_Panel
{
    public UI_TabControl_Basic m_Tab;

    /// <summary>The reinforcements and the skills.</summary>
    public SceneObject[] m_SubPanels = [];
    public Label m_CastleWarLevel;
    public UI_Gauge m_CastleWarGauge;

    /// <summary>
    /// The values are both the tab numbers and the places in m_SubPanels, so the three must keep
    /// the same order.
    /// </summary>
    private enum TabType { ActiveReinforce = 0, SelectSpecialize = 1 }

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;
    private static GuildInfo Guild => UserDataStorage.GuildInfo.Value.Guild;

    public void SelectPanel()
    {
        // The hidden page is started too, because OnSelectTab later calls just UpdatePage, which
        // sets no click handler.
        foreach (var page in Pages())
            page.StartPage();
        UpdateSiegeInfo();
        WhileAlive.Add(m_Tab.OnSelectTabEvent, OnSelectTab);
        WhileAlive.Add(CastleWarIndicatorInformation.OnUpdateIndicator, UpdateSiegeInfo);
        WhileAlive.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateSiegeInfo());
        // Comes after OnSelectTab was added, so that a selection event raised here already reaches
        // it.
        m_Tab.SelectTabView(0);
    }

    public void OnSelectTab(int index)
    {
        for (var i = 0; i < m_SubPanels.Length; i++)
            m_SubPanels[i].Active = i == index;
        Pages()[index].UpdatePage();
        // Called for its effect, since the answer is dropped. UpdateSiegeInfo passes false and
        // uses the answer to mark the reinforcement tab as new.
        if (index == (int)TabType.SelectSpecialize)
            CastleWar.IsIndicatorAdmin(true);
    }

    public void OnClickSiegeLeaderBoards() => UIManager.instance.GetOrNew<UI_CastleWarSiegeLeaderBoards_Popup>();

    public void OnClickMapView() => UIManager.instance.GetOrNew<UI_CastleWarMapview_Popup>();

    public void OnClickHelp() =>
        UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.Siege_OutGame_Message158.Text(), Align.Left, useSign: true);

    /// <summary>
    /// Looks the components up again at each call and keeps the order of m_SubPanels, so a tab
    /// number picks its page. Each panel must carry an ICastleWar_Admin component.
    /// </summary>
    private ICastleWar_Admin[] Pages() => System.Array.ConvertAll(m_SubPanels, static panel => panel.Get<ICastleWar_Admin>()!);

    private void UpdateSiegeInfo()
    {
        var isNew = CastleWar.IsIndicatorAdmin(false);
        var notices = IndicatorManager.CastleWarIndicatorInformation;
        // New goes before attention: the reinforcement tab asks for attention only once it is no
        // longer new.
        Mark(TabType.ActiveReinforce, isNew, !isNew && notices.IsAdminActive);
        Mark(TabType.SelectSpecialize, notices.IsAdmin, needsAttention: false);

        // There is no level when the guild takes no part in the war or the table has none for its
        // points. The gauge is then hidden and the text shows a dash.
        var (levels, level) = (SiegeLevelUpDataTable.instance, CastleWar.TakesPart ? SiegeLevelUpDataTable.instance.GetNextLevel(Guild.siegePoint) : null);
        // The total at which this level begins. With a SiegePointAccum of 500 and a SiegePoint of
        // 300 it is 200, so a guild with 350 points stands at 150 of 300.
        var begin = level is null ? 0 : level.SiegePointAccum - level.SiegePoint;
        m_CastleWarGauge.ShowIf(level is not null);
        m_CastleWarGauge.MaxValue = level?.SiegePoint ?? 1;
        // At the highest level the gauge is simply full; below it, points under the beginning of
        // the level count as 0.
        m_CastleWarGauge.CurValue = level is null ? 0 : level.Lv == levels.GetMaxLevel() ? level.SiegePoint : Math.Max(Guild.siegePoint - begin, 0);
        m_CastleWarGauge.UpdateView();
        m_CastleWarLevel.Text = TextEnum.Siege_OutGame_Message60.Text(level is null ? "-" : $"{level.Lv}", levels.GetMaxLevel());
    }

    /// <summary>
    /// When isNew is set, needsAttention is not looked at.
    /// </summary>
    private void Mark(TabType tab, bool isNew, bool needsAttention)
    {
        if (isNew)
            m_Tab.SetTabButtonTagNew((int)tab, true);
        else
            m_Tab.SetTabButtonTagAttention((int)tab, needsAttention);
    }
}

/// <summary>The skills for sieges. Each member chooses one, which is as good as the guild's siege level.</summary>
public sealed class UI_CastleWar_SelectSpecialize : BComponent, ICastleWar_Admin
{
    public UI_ScrollViewTemplate m_ScrollView;

    public void StartPage()
    {
        m_ScrollView.SetOnClickSlot((_, data) => OnClickSlotPage(data));
        UpdatePage();
    }

    public void UpdatePage()
    {
        // 0 stands for no skill chosen, and also for no selected character.
        var chosen = UserDataStorage.AccountInfo.Value.SelectedCharacter?.SiegeSpecialize ?? 0;
        var level = SiegeLevelUpDataTable.instance.GetNextLevel(UserDataStorage.GuildInfo.Value.Guild.siegePoint)?.Lv ?? 0;
        // The level and the indicator are the same for the whole list: the indicator is on while
        // preparing is allowed and nothing is chosen, and goes off everywhere with the first
        // choice.
        m_ScrollView.SetData(SiegeSpecializeDataTable.instance.GetAll().Where(static row => row.IsActive)
            .Select(row => new CastleWarSelectSpecializeData(row.SpecializeIndex, level, row.SpecializeIndex == chosen, UserDataStorage.CastleWarInfo.Value.MayPrepare && chosen == 0)).ToList());
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(CastleWarIndicatorInformation.OnUpdateIndicator, UpdatePage);
        // The chosen skill comes from the account and the siege level from the guild's points, so
        // the page follows both.
        WhileShown.Listen(UserDataStorage.AccountInfo, (_, _) => UpdatePage());
        WhileShown.Bind(UserDataStorage.GuildInfo, (_, _) => UpdatePage());
    }

    private static void OnClickSlotPage(object? data)
    {
        // Sends the choice without a question. The rows are not touched here; they change when the
        // account data does.
        if (data is CastleWarSelectSpecializeData skill)
            PacketFlow_Siege.Send_CS_SiegeSelectSpecialize(skill.Index);
    }
}

/// <param name="Indicator">The player has not chosen any yet.</param>
public sealed record CastleWarSelectSpecializeData(int Index, int SiegeLevel, bool IsChosen, bool Indicator);

public sealed class UI_CastleWarSelectSpecializeScrollItem : ScrollViewSlot
{
    private int m_Index = -1;

    public Image m_Image;
    public Label m_Title, m_LevelEffect, m_Note, m_DisableText;
    public SceneObject m_Button, m_Disable, m_Indicator;

    public void OnClickMore() => UIManager.instance.GetOrNew<UI_CastleWarSiegeAttributeEffect_Popup>().Set(m_Index);

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleWarSelectSpecializeData row)
            return;

        m_Index = row.Index;
        var skills = SkillDataTable.instance;
        if (skills.GetSkill(row.Index) is { } skill)
        {
            ItemLooks.SetSprite(m_Image, skill.Icon);
            m_Title.Text = skill.Name;
        }
        // Two steps lead to the text: the siege level picks a row, and its SkillLvIndex picks the
        // skill's level. The level shown is therefore the skill's own, which need not equal the
        // siege level.
        if (SiegeSpecializeLevelDataTable.instance.Get(row.Index, row.SiegeLevel) is { } step && skills.GetSkillLevelData(step.SkillLvIndex) is { IsNotNull: true } level)
        {
            m_LevelEffect.Text = TextEnum.Siege_OutGame_Message70.Text(level.Level);
            m_Note.Text = level.Description;
        }
        // The chosen skill has its own text only while preparing is allowed; outside that time
        // chosen and unchosen skills read the same.
        m_DisableText.Text = (UserDataStorage.CastleWarInfo.Value.MayPrepare && row.IsChosen ? TextEnum.Siege_OutGame_Message65 : TextEnum.Siege_OutGame_Message66).Text();
        m_Button.Active = UserDataStorage.CastleWarInfo.Value.MayPrepare && !row.IsChosen;
        m_Disable.Active = !m_Button.Active;
        m_Indicator.Active = row.Indicator;
    }
}

/// <summary>What a skill does at each siege level.</summary>
public sealed class UI_CastleWarSiegeAttributeEffect_Popup : UIPopup
{
    public Label m_TextTitle;
    public UI_ScrollViewTemplate m_ScrollView;

    public void Set(int index)
    {
        m_TextTitle.Text = SkillDataTable.instance.GetSkill(index)?.Name ?? "";
        // The skill level is looked up once in the first step, because both the heading and the
        // description need it. The heading names the skill's level and, on a second line, the
        // siege level that gives it.
        m_ScrollView.SetData(SiegeSpecializeLevelDataTable.instance.GetAll(index)
            .Select(static row => (row.SiegeLv, Skill: SkillDataTable.instance.GetSkillLevelData(row.SkillLvIndex)))
            .Select(static row => new CastleWarEffectData($"{CastleWarLooks.Level(row.Skill.Level)}\n{TextEnum.Siege_OutGame_Message69.Text(row.SiegeLv)}", row.Skill.Description)).ToList());
    }
}

/// <summary>What a reinforcement gives at each of its levels.</summary>
public sealed class UI_CastleWarStrongEffect_Popup : UIPopup
{
    public Label m_TextTitle;
    public UI_ScrollViewTemplate m_ScrollView;

    public void Set(int index)
    {
        m_TextTitle.Text = SkillDataTable.instance.GetSkillPassive(index)?.Name ?? "";
        m_ScrollView.SetData(SiegeActiveLevelUpDataTable.instance.GetAll(index).Select(static row => new CastleWarEffectData(
            CastleWarLooks.Level(row.Level), SkillDataTable.instance.GetSkillPassiveLevelData(row.PassiveSkillLevelIndex)?.Description ?? "")).ToList());
    }
}

public sealed record CastleWarEffectData(string Level, string Note);

public sealed class UI_CastleWarEffectScrollItem : ScrollViewSlot
{
    public Label m_Level, m_Note;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is CastleWarEffectData row)
            (m_Level.Text, m_Note.Text) = (row.Level, row.Note);
    }
}

/// <summary>Who has paid most for the guild's reinforcements.</summary>
public sealed class UI_CastleWarSiegeLeaderBoards_Popup : UIPopup, IGuildWindow
{
    public Label m_NoRanks;
    public UI_ScrollViewTemplate m_ScrollView;

    protected override void WhenEnabled() => WhileShown.Bind(UserDataStorage.CastleWarInfo, (_, _) => Fill());

    private void Fill()
    {
        var rows = new List<CastleWarSiegeLeaderBoardsData>();
        // A guild for which nothing is recorded gets an empty list, which leads to the m_NoRanks
        // text.
        var gifts = UserDataStorage.CastleWarInfo.Value.SiegeContributionInfoDic.GetValueOrDefault(UserDataStorage.GuildInfo.Value.Guild.guildNo, []);
        // Sorts the stored list itself. The ranks below depend on it, as they compare a gift just
        // with the one before.
        gifts.Sort(CastleWarInformation.SortSiegeContributionInfo);
        foreach (var gift in gifts)
        {
            // Equal gifts share a rank and the next one skips ahead: four payers of whom the
            // second and third are equal get 1, 2, 2 and 4.
            var isEqual = rows.LastOrDefault() is { Gift: var last } && CastleWarInformation.SortSiegeContributionInfo(last, gift) == 0;
            rows.Add(new(isEqual ? rows[^1].Rank : rows.Count + 1, gift));
        }
        m_ScrollView.SetData(rows);
        m_NoRanks.ShowIf(rows.Count == 0);
    }
}

public sealed record CastleWarSiegeLeaderBoardsData(int Rank, SiegeContributionInfo Gift);

public sealed class UI_CastleWarSiegeLeaderBoardsScrollItem : ScrollViewSlot
{
    private const int LowestTopRank = 3;

    public SceneObject m_TopRank;
    public Label m_TextRank, m_TextName, m_TextCash, m_TextGold;
    public Image m_ImageClass;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleWarSiegeLeaderBoardsData { Gift: var gift } row)
            return;
        // Goes by rank and not by place, so with ties more than three rows can carry the mark.
        m_TopRank.Active = row.Rank <= LowestTopRank;
        m_TextRank.Text = $"{row.Rank}";
        m_TextName.Text = $"Lv{gift.charLevel} {gift.charName}";
        m_TextCash.Text = CastleWarLooks.Number(gift.accumContributionCash);
        m_TextGold.Text = CastleWarLooks.Number(gift.accumContributionCoin);
        GuildLooks.ShowClass(gift.charIndex, m_ImageClass);
    }
}
