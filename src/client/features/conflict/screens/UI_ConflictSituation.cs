/*
 * Shows the kill ranking of both realms in two columns with a fixed number of lines. Open fills
 * the window from the stats that ConflictManager holds, and while it is shown
 * OnConflictStatReceived fills it again. Both columns share one highlight image, which moves to
 * the player's line.
 */
using Engine;

/// <summary>Who has killed most, in both realms.</summary>
public sealed class UI_ConflictSituation : UIPopup
{
    /// <summary>Lies behind the player's own line.</summary>
    public Image m_TagMeImage;

    /// <summary>Of Tarsk.</summary>
    public UI_ConflictSituation_Item[] m_VesmorItems = [];

    /// <summary>Of Hollin.</summary>
    public UI_ConflictSituation_Item[] m_CalidreItems = [];

    public new static void Open()
    {
        // Takes the window that is already open, if there is one, and fills it at once instead of
        // waiting for the next event.
        var screen = UIManager.instance.GetOrNew<UI_ConflictSituation>();
        screen.OnConflictStatChanged(ConflictManager.instance);
    }

    public void OnConflictStatChanged(ConflictManager conflictManager)
    {
        // Fill only ever turns the highlight on, so it is hidden before both columns are filled; a
        // player who is in neither stays without it.
        m_TagMeImage.Owner.Active = false;
        Fill(m_VesmorItems, conflictManager.TarskConflictStats);
        Fill(m_CalidreItems, conflictManager.HollinConflictStats);
    }

    protected override void WhenEnabled() => WhileShown.Add(ConflictManager.instance.OnConflictStatReceived, OnConflictStatChanged);

    private void Fill(UI_ConflictSituation_Item[] lines, List<ConflictStat> stats)
    {
        for (var i = 0; i < lines.Length; i++)
        {
            // With 5 lines and 3 stats the last two lines are hidden; with 8 stats the last three
            // have no line.
            lines[i].Owner.Active = i < stats.Count;
            if (i >= stats.Count)
                continue;

            lines[i].UpdateView(stats[i]);
            if (!CharacterManager.instance.IsPlayerNumber(stats[i].charNo))
                continue;
            m_TagMeImage.Owner.SetParent(lines[i].Owner);
            m_TagMeImage.Box.Cover();
            // As the first child it stays beneath the texts of the line it has just been moved to.
            m_TagMeImage.Owner.MoveFirst();
            m_TagMeImage.Owner.Active = true;
        }
    }
}

public sealed class UI_ConflictSituation_Item : BComponent
{
    private const int TopRanks = 3;

    public Label m_RankText;
    public SceneObject m_Top3Deco;
    public Image m_JobIconImage;
    public Label m_NameText;
    public Label m_KillCountText;

    public void UpdateView(ConflictStat stat)
    {
        // Rank 0 means no place: no decoration here, and GetRankText makes it a dash.
        m_Top3Deco.Active = stat.orderNoTotal is >= 1 and <= TopRanks;
        m_RankText.Text = UI_ConflictHelper.GetRankText(stat.orderNoTotal);
        m_JobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(stat.characterIndex);
        m_NameText.Text = stat.userNick;
        m_KillCountText.Text = ShortTexts.Of($"{stat.killCount}");
    }
}
