/*
 * Shows the result of a match with a list of fighters for each side. SetData reads the outcome and
 * time from ColosseumManager, splits the given results by team and ranks each team by itself. Rank
 * turns them into ColosseumPlace records, which UI_Colosseum_Detail_Item draws as rows. Nothing
 * here sorts, so the caller's order decides the places.
 */
using System.Globalization;
using Engine;

/// <summary>What everybody did in a match, the player's side above.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_DetailView : UIPopup
{
    /// <summary>
    /// The most fighters listed for one side; Rank drops those after them.
    /// </summary>
    private const int MaxCount = 4;

    public UI_ScrollViewTemplate m_TopScrollView;
    public UI_ScrollViewTemplate m_BottomScrollView;

    /// <summary>Won, lost, drawn and void.</summary>
    public SceneObject[] m_Result = [];
    public Label m_MatchTime;
    public Label m_Notice;

    private static ColosseumManager Match => ColosseumManager.instance;

    /// <param name="resultArr">The best first.</param>
    public void SetData(ArenaColosseumCharPlayResult[] resultArr)
    {
        // Index 0 is the player's side and 1 the other one. Rounds won decide the outcome here,
        // not kills.
        var (own, other) = (Match.RoundScore[0], Match.RoundScore[1]);
        // The numbers are positions in m_Result, so its order must stay won, lost, drawn, void. A
        // void match is tested first and overrides the score.
        m_Result.ShowOnly(Match.InvalidGame ? 3 : own > other ? 0 : own < other ? 1 : 2);
        m_MatchTime.Text = $"{Match.MatchTime / 60:00}:{Match.MatchTime % 60:00}";
        m_Notice.Text = TextEnum.UI_Colosseum_Reward_7002205.Text();
        // Where keeps the order of the array, so each side still has its best first, as Rank
        // needs.
        m_TopScrollView.SetData(Rank(resultArr.Where(static result => result.charData.realmAsTeam == Match.PlayerTeam)));
        m_BottomScrollView.SetData(Rank(resultArr.Where(static result => result.charData.realmAsTeam != Match.PlayerTeam)));
    }

    /// <summary>Equals share a place, and the next one has his own: 1, 1, 3.</summary>
    public static List<ColosseumPlace> Rank(IEnumerable<ArenaColosseumCharPlayResult> results)
    {
        List<ColosseumPlace> places = [];
        foreach (var result in results.Take(MaxCount))
        {
            // Compares only with the entry just before, so equals must be neighbours, and all of
            // their play data must match. For A, A, B the first gets 0 + 1 = 1, the second copies
            // that 1, and the third gets 2 + 1 = 3.
            var isEqual = places.Count > 0 && places[^1].Result.playData.Equals(result.playData);
            places.Add(new(isEqual ? places[^1].Rank : places.Count + 1, result));
        }
        return places;
    }
}

/// <summary>
/// The rank counts within one side, so both lists have their own first place.
/// </summary>
public sealed record ColosseumPlace(int Rank, ArenaColosseumCharPlayResult Result);

/// <summary>One fighter's figures.</summary>
public sealed class UI_Colosseum_Detail_Item : ScrollViewSlot
{
    /// <summary>Mark the player's own row in his realm's colour.</summary>
    public RealmColorImage m_IsMeImage1 = new(), m_IsMeImage2 = new();
    public SceneObject m_Top3RankImage;
    public Label m_RankText;
    public Label m_NameText;
    public Label m_serverName;
    public Image m_JobIconImage;

    /// <summary>Kills, assists, damage, healing, deaths and support.</summary>
    public Label[] m_Figures = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data, null included, leaves the row as it was.
        if (data is not ColosseumPlace { Result: { charData: var fighter, playData: var play } } place)
            return;

        var isMe = fighter.charNo == CharacterManager.instance.SelectedCharacterNumber.Value;
        foreach (var image in new[] { m_IsMeImage1, m_IsMeImage2 })
        {
            image.SetRealm(fighter.charRealm, useImageAlpha: false);
            // Set in both directions, so a slot that showed the player before loses the mark when
            // it gets another fighter.
            image.enabled = isMe;
        }
        // Depends on the place, not the position: with four equal fighters all four have place 1
        // and get the image.
        m_Top3RankImage.Active = place.Rank < 4;
        m_RankText.Text = place.Rank.ToString(CultureInfo.InvariantCulture);
        m_NameText.Text = fighter.charNick;
        m_serverName.Text = DomainManager.instance.GetServerNameByCharacterNumber(fighter.charNo);
        m_JobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem((int)fighter.charIndex);
        // Paired by position, so the order of values must match that of the labels in m_Figures.
        // Zip stops at the shorter side, so values without a label are not shown.
        foreach (var (label, value) in m_Figures.Zip((ulong[])[play.killCount, play.assistCount, play.damageAmount, play.healAmount, play.deathCount, play.supportCount]))
            label.Text = value.ToString(CultureInfo.InvariantCulture);
    }
}
