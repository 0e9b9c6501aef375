using Brask.UI;
using Engine;

/// <summary>Leads the winners to the losers' last stronghold while a page or window covers the play screen's button for that.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_BossCall : UIBase
{
    private int m_shownSeconds = -1;

    public SceneObject m_plate;
    public Label m_RemainTimeText;

    public void OnClick()
    {
        UIManager.instance.GoBackToPlay();
        if (PacketFlow.TryGetScreen<UI_PlayButtonSystem>(out var buttons))
            buttons.OnClick_TraceBoss();
    }

    protected override void EachFrame()
    {
        if (!ConflictManager.instance.IsConflictBossEnabled)
        {
            Close();
            return;
        }

        m_plate.Active = OpeningQueue.IsPlayScreenCovered && !OpeningQueue.IsPlayerDead && !UI_PlayButtonSystem.IsTracingBoss;
        var seconds = (int)ConflictManager.instance.CurrentRemainSeconds;
        if (!m_plate.Active || seconds == m_shownSeconds)
            return;

        m_shownSeconds = seconds;
        m_RemainTimeText.Text = $"{seconds / 60:00}:{seconds % 60:00}";
    }
}
