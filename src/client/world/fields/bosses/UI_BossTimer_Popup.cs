/*
 * Polls the field manager each frame: until the boss is open it shows the time left, and then it
 * requests the other popup and closes itself. Whether the move button shows is decided once, in
 * OnAwake.
 */
using Engine;

/// <summary>Counts down to the field boss, and then makes way for <see cref="UI_BossAppear_Popup"/>.</summary>
public sealed class UI_BossTimer_Popup : UIPopup
{
    public Button m_MoveButton;
    public Button m_OkButton;
    public Label m_DescriptionText;

    /// <summary>
    /// No countdown gives -1, so the first frame writes the text.
    /// </summary>
    private int m_shownSeconds = -1;

    private static FieldManager Field => FieldManager.instance;

    public override void OnAwake() => m_MoveButton.Owner.Active = Field.CurrentFieldBossOpen is not null && !Field.IsPlayerStayInFieldBossOpenScene;

    public void OnClickMove()
    {
        Field.AskToMoveFieldBossScene();
        Close();
    }

    protected override void EachFrame()
    {
        if (Field.IsFieldBossOpenState)
        {
            UIManager.instance.GetOrNewAsync<UI_BossAppear_Popup>();
            Close();
            return;
        }

        // Without an opening, or past its time, this is 0. The fraction is cut off: 125.9 seconds
        // left become 125, shown as 2 and 5.
        var seconds = Field.CurrentFieldBossOpen is { } opening ? Math.Max(0, (int)(opening.OpenTime - FieldBossOpen.Now).TotalSeconds) : 0;
        if (seconds != m_shownSeconds)
            m_DescriptionText.Text = TextDataTable.instance.GetTextFormat(TextEnum.FIELD_BOSS_ALRAM_MESSAGE, seconds / 60 % 60, seconds % 60);
        m_shownSeconds = seconds;
    }
}
