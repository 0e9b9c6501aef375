using Engine;
using TouchTypes = TutorialEventInputMaskData.TutorialEventInputMaskTouchTypes;

/// <summary>
/// Darkens the screen but for a hole over the control that a tutorial wants pressed, and lets only that press through.
/// The <see cref="Layout"/> of its rows is made anew in every frame, so the hole follows its control. As long as it is
/// open, keys are held back too, but for those of that control.
/// </summary>
public sealed partial class UI_InputMask : UIPopup
{
    public sealed class ClosedEventArgs : EventArgs
    {
        /// <summary>The player skipped the tutorial, or there was nothing to show.</summary>
        public bool Cancel { get; init; }
    }

    private UI_BMessageBox? m_SkipQuestion;

    public Button m_ButtonSkipLT;
    public Button m_ButtonSkipLB;
    public Button m_ButtonSkipRT;
    public Button m_ButtonSkipRB;

    /// <summary>Told before the mask goes.</summary>
    public XAction<ClosedEventArgs> OnClosed { get; } = new();

    private bool IsAskingToSkip => m_SkipQuestion.Exists() && !m_SkipQuestion.Owner.IsLeaving;

    private Button[] SkipButtons => [m_ButtonSkipLT, m_ButtonSkipLB, m_ButtonSkipRT, m_ButtonSkipRB];

    public override void OnAwake()
    {
        Input.KeepKeys(this);
        foreach (var button in SkipButtons)
            WhileAlive.Add(button.OnClick, AskToSkip);
    }

    /// <summary>Shows the parts of one mask. The list stays the caller's.</summary>
    /// <exception cref="InvalidOperationException">There is none; the mask has gone again.</exception>
    public void ShowMask(List<TutorialEventInputMaskData> rows)
    {
        m_InputMaskDatas = [.. rows];
        EndWithoutRows("UI_InputMask.ShowMask.InputMaskDatas.Count==zero");
        m_TouchType = TouchTypes.Entire;
        UpdateView(isFirst: true);
    }

    public override bool OnDownBackButton()
    {
        // The finger points at the way out of a page, and the page takes the key.
        if (LetsPass(Key.Escape))
        {
            End(cancel: false);
            return false;
        }
        AskToSkip();
        return true;
    }

    protected override void EachFrame() => FollowKeys();

    protected override void EachLateFrame()
    {
        EndWithoutRows("UI_InputMask.m_InputMaskDatas.Count==zero");
        UpdateView(isFirst: false);
    }

    protected override void WhenDestroyed()
    {
        LetGo();
        if (m_SkipQuestion.Exists() && UIManager.instance.Exists())
            UIManager.instance.Delete(m_SkipQuestion.uiFrame);
    }

    private void AskToSkip()
    {
        if (IsAskingToSkip)
            return;

        m_SkipQuestion = UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.MESSAGE_UI_InputMask_01);
        UIManager.instance.SetLayer(m_SkipQuestion.uiFrame, UIFrame.Layer.Tutorial, UIFrame.SubLayer.NONE);
        UIManager.instance.ProcessTopUI(m_SkipQuestion.uiFrame);
        m_SkipQuestion.OnOK = () => End(cancel: true);
    }

    private void EndWithoutRows(string message)
    {
        if (m_InputMaskDatas.Count > 0)
            return;

        End(cancel: true);
        throw new InvalidOperationException(message);
    }

    private void End(bool cancel)
    {
        if (Owner.IsLeaving)
            return;

        OnClosed.DoEach(new() { Cancel = cancel });
        UIManager.instance.Delete(uiFrame);
    }
}
