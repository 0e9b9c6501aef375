/*
 * Introduces the player and his enemy on two cards, then closes by itself after m_Delay. Open
 * fills the cards, OnOpen starts the timed close, and ArenaCharacterData draws one card or empties
 * it.
 */
using Engine;

/// <summary>Introduces the two fighters of a duel.</summary>
[PlainTemplate(false)]
public sealed class UI_ArenaReady : UIPopupTweenSeq
{
    public ArenaCharacterData m_PlayerData;
    public ArenaCharacterData m_EnemyData;
    public float m_Delay = 3;

    public override void Open()
    {
        base.Open();
        var arena = UserDataStorage.ArenaPvpInfo;
        m_PlayerData.UpdateData(CharacterManager.instance.Player, arena.RankScore);
        // When no enemy entry is found, 0 is converted instead. The player's own score above is
        // used without conversion.
        m_EnemyData.UpdateData(ColosseumManager.instance.ArenaPvpModeController.EnemyCharacter, arena.ToShownScore(ArenaPvpModeController.FindEnemy()?.RankScore ?? 0));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Close(m_Delay);
    }
}

public sealed class ArenaCharacterData : BComponent
{
    public Image IconImage;
    public Label LevelAndNameText;
    public Label JobText;
    public Label ScoreText;

    public void UpdateData(CharacterObject? character, int score)
    {
        // The card is emptied first, so a missing character leaves no texts from an earlier one;
        // his old sprite stays but is not drawn.
        IconImage.Enabled = character.Exists();
        LevelAndNameText.Text = JobText.Text = ScoreText.Text = "";
        if (!character.Exists())
            return;

        var data = character.CharacterData;
        IconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(data.CharacterTableIndex);
        LevelAndNameText.Text = TextEnum.UI_ArenaReady_100249.Text(data.Level, data.CharacterNick);
        JobText.Text = data.Record?.Name ?? "";
        ScoreText.Text = TextEnum.UI_ArenaReady_100250.Text(score);
    }
}
