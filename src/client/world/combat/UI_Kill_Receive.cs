/*
 * Shows one kill's experience and gold in a popup that is used again and again. UpdateView fills
 * and opens it, OnOpen starts the timed close, and OnClose moves it off screen and returns it to
 * KillReceiveManager. The manager's m_AvailableCount goes up in UpdateView and down in OnOpen, and
 * both OnOpen and OnClose ask it to show what is pending.
 */
using System.Numerics;
using Engine;

/// <summary>The experience and gold of one kill. It stays for a moment, and rises as newer ones come.</summary>
public sealed class UI_Kill_Receive : UIPopupTween
{
    private Vector2 m_OriginalLocalPosition;
    private float m_UpperHeightMax;

    public Label m_EXPText, m_GoldText;
    [Optional] public float m_Delay = 1, m_Height = 60, m_UpperSpeed = 600;

    public bool m_bOpenCompleted { get; private set; }

    private static KillReceiveManager Manager => KillReceiveManager.instance;

    public override void OnAwake()
    {
        m_ManualActive = true;
        m_OriginalLocalPosition = rectTransform.Place;
    }

    public override bool OnDownBackButton() => false;

    public void UpdateView(int exp, int gold)
    {
        m_EXPText.Text = exp == 0 ? "" : $"+<i>{exp}<size=12> EXP</size></i>";
        m_GoldText.Text = gold == 0 ? "" : $"+<i>{gold}<size=12> GOLD</size></i>";
        UIManager.instance.UpdateSibling(uiFrame);
        Open();
        Manager.m_AvailableCount++;
        // A used popup was left off screen by OnClose, so its place and its rise start afresh
        // here.
        rectTransform.Place = m_OriginalLocalPosition;
        (m_bOpenCompleted, m_UpperHeightMax) = (false, 0);
    }

    public void IncreaseUpperHeight() => m_UpperHeightMax += m_Height;

    public void AddY(float DeltaY) => rectTransform.Place += new Vector2(0, DeltaY);

    protected override void OnOpen()
    {
        base.OnOpen();
        Manager.m_AvailableCount--;
        m_bOpenCompleted = true;
        Manager.ShowPending();
        Close(m_Delay);
    }

    protected override void OnClose()
    {
        base.OnClose();
        SetPosition(SystemDefine.OFFSCREEN);
        Manager.ReturnSkillReceive(this);
        Manager.ShowPending();
    }

    protected override void EachFrame()
    {
        // Only a positive remainder moves it, and the smaller step keeps it from overshooting: 60
        // units at speed 600 take 0.1 seconds.
        if (m_UpperHeightMax - rectTransform.Place.Y is > 0 and var left)
            AddY(MathF.Min(m_UpperSpeed * Clock.Delta, left));
    }
}
