/*
 * Fills a popup with two ranked lists of fighters, the selected realm's in the upper view and the
 * other realm's in the lower, under a title with the result and the playing time. WhenStarted
 * fills the lists from ConflictManager and then listens for new statistics, which rebuild both
 * lists through Rank. The title does not come with them: callers set it through UpdateViewTitle or
 * UpdateViewTitleHide. Each entry reaches a UI_HolyWar_DetailViewSlot as a SlotData, and the slot
 * leaves its six figures to HolyWarFigures.
 */
using Engine;

/// <summary>What everybody has done in the war, the own realm above.</summary>
[PlainTemplate(false)]
public sealed class UI_HolyWar_DetailView : UIPopup
{
    public SceneObject[] m_ReamlBackgrounds = [];

    /// <summary>Won, lost, drawn and void.</summary>
    public SceneObject[] m_TextResults = [];
    public Label m_TextRankingInfo;
    public Label m_TextPlayTime;
    public SceneObject[] m_TimeContainer = [];
    public UI_ScrollViewTemplate m_ScrollViewTop;
    public UI_ScrollViewTemplate m_ScrollViewBottom;

    private static ConflictManager Conflict => ConflictManager.instance;

    public void UpdateView()
    {
        // Any realm but Hollin is treated as Tarsk, so the backgrounds must stand in the order
        // Tarsk, Hollin.
        var isHollin = SceneDataTable.SelectedRealm == E_REALM.HOLLIN;
        m_ReamlBackgrounds.ShowOnly(isHollin ? 1 : 0);
        m_ScrollViewTop.SetData(Rank(isHollin ? Conflict.HollinConflictStats : Conflict.TarskConflictStats));
        m_ScrollViewBottom.SetData(Rank(isHollin ? Conflict.TarskConflictStats : Conflict.HollinConflictStats));
    }

    public void UpdateViewTitle(ConflictResultTypes result, string playTime) => ShowTitle((int)result, playTime);

    /// <summary>While it is still fought.</summary>
    public void UpdateViewTitleHide() => ShowTitle(-1, "");

    public void OnConflictStatReceived(ConflictManager sender) => UpdateView();

    protected override void WhenStarted()
    {
        UpdateView();
        WhileAlive.Add(Conflict.OnConflictStatReceived, OnConflictStatReceived);
    }

    /// <summary>
    /// The place is just the position in the list, 1 for the first; nothing is sorted here, so the
    /// statistics must already be in order of merit.
    /// </summary>
    private static IEnumerable<UI_HolyWar_DetailViewSlot.SlotData> Rank(List<ConflictStat> stats) =>
        stats.Select(static (stat, index) => new UI_HolyWar_DetailViewSlot.SlotData(index + 1, stat));

    /// <summary>
    /// The result is used as a position in m_TextResults, so that array must follow the numeric
    /// order of ConflictResultTypes; -1 is the position of none of them. An empty time also
    /// switches off the parts around it.
    /// </summary>
    private void ShowTitle(int result, string playTime)
    {
        m_TextResults.ShowOnly(result);
        m_TextPlayTime.Text = playTime;
        foreach (var part in m_TimeContainer)
            part.Active = playTime != "";
        m_TextRankingInfo.Text = TextEnum.HOLYWAR_TEXT_19.Text();
    }
}

public sealed class UI_HolyWar_DetailViewSlot : ScrollViewSlot
{
    public RealmColorImage m_ImageRealmBar = new();
    public RealmColorImage m_ImageRealmBackground = new();

    /// <summary>Mark the player's own line, in the colour of his realm.</summary>
    public RealmColorImage m_MeBack = new(), m_MeFrame = new();
    public SceneObject m_RankTop;
    public Image m_ImageJob;
    public Label m_TextRanking;
    public Label m_TextServerName;
    public Label m_TextUserName;

    /// <summary>Relics, kills, assists, deaths, damage and healing.</summary>
    public Label[] m_Figures = [];

    /// <param name="Ranking">From 1.</param>
    public sealed record SlotData(int Ranking, ConflictStat Stat);

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type, or null, leaves the slot as it was.
        if (data is not SlotData { Stat: var stat, Ranking: var ranking })
            return;

        m_ImageRealmBar.SetRealm(stat.realm, useImageAlpha: false);
        m_ImageRealmBackground.SetRealm(stat.realm, useImageAlpha: false);
        m_MeBack.enabled = m_MeFrame.enabled = stat.charNo == CharacterManager.instance.SelectedCharacterNumber.Value;
        m_MeBack.SetRealm(stat.realm, useImageAlpha: false);
        m_MeFrame.SetRealm(stat.realm, useImageAlpha: false);
        m_RankTop.Active = ranking <= 3;
        m_ImageJob.Sprite = UtilCode.GetIconByCharacterClassEmblem(stat.characterIndex);
        (m_TextRanking.Text, m_TextUserName.Text) = ($"{ranking}", stat.userNick);
        m_TextServerName.Text = DomainManager.instance.GetServerNameByCharacterNumber(stat.charNo);
        HolyWarFigures.Write(m_Figures, stat.mobKillCount, stat.killCount, stat.assistCount, stat.deathCount, stat.sumOfDamage, stat.sumOfHeal);
    }
}

/// <summary>The six figures of a fighter, as all the screens of the war write them.</summary>
internal static class HolyWarFigures
{
    /// <summary>
    /// The labels set the number of rounds, so there must be at least as many values as labels.
    /// Only the first figure gets the "x": 1234 and 50 become "x1,234" and "50", with the separator
    /// of the current culture. A zero is written as 0, not left blank.
    /// </summary>
    public static void Write(Label[] labels, params ReadOnlySpan<long> values)
    {
        for (var i = 0; i < labels.Length; i++)
            labels[i].Text = $"{(i == 0 ? "x" : "")}{values[i]:#,##0}";
    }
}
