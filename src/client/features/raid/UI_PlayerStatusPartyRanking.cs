/*
 * Shows the selected character's rank and share of the score during a raid. UpdateView runs when
 * the display is enabled and on each notice of party raid status or guild dungeon score, and picks
 * the controller by the kind of scene.
 */
using Engine;

/// <summary>The player's place in the party's raid, beside his health.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayerStatusPartyRanking : UIBase
{
    public SceneObject m_ImageBack;
    public Label m_TextRanking;
    public Label m_TextPercentage;
    public SceneObject m_ImageTopRanker;

    protected override void WhenEnabled()
    {
        UpdateView();
        WhileShown.Add(PacketFlow_Party.OnPartyRaidStatusNotify, UpdateView);
        WhileShown.Add(PacketFlow_GuildDungeon.ScoreUpdated, UpdateView);
    }


    private void UpdateView()
    {
        var (field, number) = (FieldManager.instance, CharacterManager.instance.SelectedCharacterNumber.Value);
        var member = SceneManager.instance.IsGuildDungeonScene() ? field.GuildDungeonController.GetPartyRaidMemberInfo(number) : field.PartyRaidController.GetPartyRaidMemberInfo(number);
        var ranking = member?.RaidRankingInfo;
        // No member, no figures or a negative rank hides everything.
        m_ImageBack.Active = m_TextRanking.Owner.Active = m_TextPercentage.Owner.Active = ranking is { Ranking: >= 0 };
        m_ImageTopRanker.Active = ranking is { Ranking: 0 };
        // Rank 0 with a ratio of 0.256 reads "1" and "26%".
        if (ranking is { Ranking: >= 0 })
            (m_TextRanking.Text, m_TextPercentage.Text) = (ShortTexts.Of($"{ranking.Ranking + 1}"), ShortTexts.Of($"{ranking.ScoreRatio * 100:0}%"));
    }
}
