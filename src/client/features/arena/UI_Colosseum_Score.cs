/*
 * Shows the fighters of both sides, with or without the score and the result mark. Show stores how
 * many slots are in use and then calls Refresh, which can also be called alone to read the line-up
 * again. Refresh relies on that stored count, so before the first Show it hides all slots.
 * ResultIndex also serves the round banner and the reward screen, so their arrays must keep the
 * same order of marks.
 */
using System.Globalization;
using Engine;

/// <summary>The line-up of both sides before a match, and their rounds after one.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_Score : UIBase
{
    private int m_ItemCount;

    public Label m_Title;
    public SceneObject m_Result;

    /// <summary>Won, lost, drawn and void.</summary>
    public SceneObject[] m_ResultItems = [];

    /// <summary>The rounds that each side has won.</summary>
    public Label m_LeftScore;
    public Label m_RightScore;

    /// <summary>The player's side left.</summary>
    public UI_Colosseum_Score_Item[] m_LeftItems = [];
    public UI_Colosseum_Score_Item[] m_RightItems = [];

    private static ColosseumManager Match => ColosseumManager.instance;

    /// <summary>Which of four marks stands for how a round or match ended.</summary>
    public static int ResultIndex(E_REALM winRealm) => Match.InvalidGame ? 3 : winRealm == E_REALM.NONE ? 2 : winRealm == Match.PlayerTeam ? 0 : 1;

    public void Show(E_REALM winRealm, int itemCount, bool showScore)
    {
        m_Title.Text = Match.CurrentModeController?.ArenaTypeString ?? "";
        m_ItemCount = itemCount;
        m_Result.Active = m_LeftScore.Owner.Active = m_RightScore.Owner.Active = showScore;
        if (showScore)
            m_ResultItems.ShowOnly(ResultIndex(winRealm));
        m_LeftScore.Text = Match.RoundScore[0].ToString(CultureInfo.InvariantCulture);
        m_RightScore.Text = Match.RoundScore[1].ToString(CultureInfo.InvariantCulture);
        Refresh();
    }

    public void Refresh()
    {
        // A Hollin player finds his own side at index 1 and the other at 0; any other team reads
        // them the other way round.
        var own = Match.PlayerTeam == E_REALM.HOLLIN ? 1 : 0;
        Fill(m_LeftItems, Match.PlayerCharacterList[own]);
        Fill(m_RightItems, Match.PlayerCharacterList[1 - own]);
    }

    private void Fill(UI_Colosseum_Score_Item[] items, ArenaPlayerChar[] side)
    {
        for (var i = 0; i < items.Length; i++)
        {
            items[i].Owner.Active = i < m_ItemCount;
            // A slot within the count but past the end of the side gets null and shows the sign of
            // waiting: with a count of 3 and two known fighters, the third one waits.
            items[i].SetData(i < side.Length ? side[i] : null);
        }
    }
}

/// <summary>One fighter of the line-up; a sign of waiting until he is known.</summary>
public sealed class UI_Colosseum_Score_Item : BComponent
{
    public Label m_Level;
    public Label m_Nickname;
    public Label m_serverName;
    public Image m_JobSprite;
    public SceneObject m_Loading;

    public void SetData(ArenaPlayerChar? fighter)
    {
        m_Loading.Active = fighter is null;
        m_JobSprite.Owner.Active = fighter is not null;
        // A level of 0 leaves the text empty instead of showing Lv 0.
        m_Level.Text = fighter is { Level: > 0 } ? $"Lv {fighter.Level}" : "";
        m_Nickname.Text = fighter?.CharNick ?? "";
        if (fighter is not null)
            m_JobSprite.Sprite = UtilCode.GetIconByCharacterClassEmblem((int)fighter.CharIndex);
        // The label is on only when there is a fighter, which is why the lookup below may use him
        // without another null check.
        m_serverName.Owner.Active = fighter is not null && ColosseumManager.instance.DomainGroupMatching;
        if (m_serverName.Owner.Active)
            m_serverName.Text = DomainManager.instance.GetServerNameByCharacterNumber(fighter!.CharNo);
    }
}
