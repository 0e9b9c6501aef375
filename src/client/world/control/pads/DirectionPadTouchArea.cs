using System.Numerics;
using Engine;

/// <summary>The lower left corner of the play screen, where a touch belongs to the stick.</summary>
[PlainTemplate(false)]
public sealed class DirectionPadTouchArea : UIBase, IPressTarget
{
    public UI_PlayActionPad m_dPad;

    /// <summary>Its size, counted from the screen's lower left corner, is the region that accepts a touch.</summary>
    public Box m_rectPad;

    private bool m_padEnable = true;

    public UI_PlayActionPad DPad => m_dPad;

    /// <summary>Answers whether it was enabled before. It stays hidden while the player rides something.</summary>
    public bool SetEnablePad(bool enable)
    {
        if (enable && !Owner.Active && CharacterManager.instance.Player is var player && player.Exists()
            && player.CompareAIState(AIStateTypes.ControllableObjectBoarding))
        {
            return false;
        }

        var wasEnabled = m_padEnable;
        Owner.Active = m_padEnable = enable;
        return wasEnabled;
    }

    public void OnPointerDown(Vector2 pixel)
    {
        if (!m_padEnable)
            return;

        var point = m_rectPad.FromScreen(pixel) - m_rectPad.FromScreen(Vector2.Zero);
        if (new Rect(0, 0, m_rectPad.Width, m_rectPad.Height).Contains(point))
            m_dPad.SetInputAcceptableOn();
        else
            m_dPad.SetInputAcceptableOff();
    }

    public void OnPointerUp() => m_dPad.SetInputAcceptableOff();

    void IPressTarget.WhenPressed(Pointer pointer) => OnPointerDown(pointer.Position);

    void IPressTarget.WhenReleased(Pointer pointer) => OnPointerUp();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (UIManager.instance is var ui && !ui.Exists())
            return;

        WhileAlive.Add(ui.PageController.OnUIPageViewChaged, OnUIPageChanged);
        if (ui.PageController.CurrentPage is { } page)
            OnUIPageChanged(page, ui.PageController.PageCount);
    }

    /// <summary>Any page over the play screen takes the stick away.</summary>
    private void OnUIPageChanged(UIPageBase? currentPage, int currentPageCount) => SetEnablePad(currentPageCount < 2);
}

/// <summary>A button that arms the stick.</summary>
[PlainTemplate(false)]
public sealed class UI_DirectionPad : UIBase
{
    public Button m_Button;

    protected override void WhenStarted() => m_Button.OnClick.Add(btn_Click);

    protected override void WhenDestroyed()
    {
        if (m_Button.Exists())
            m_Button.OnClick.Clear();
    }

    private static void btn_Click()
    {
        if (Loaded.First<DirectionPadTouchArea>() is var area && area.Exists())
            area.OnPointerDown(Vector2.Zero);
    }
}
