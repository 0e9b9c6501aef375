using System.Numerics;
using Engine;

/// <summary>What all tooltips of skills show. It appears a frame after it was filled, when its size is known.</summary>
public sealed class SkillTooltipCard : BComponent
{
    /// <summary>From the middle of the anchor to the card's nearest corner.</summary>
    private static readonly Vector2 Gap = new(8, 40);

    private bool m_ToShow;

    public Group m_Contents;
    public Label m_LevelTitle, m_Title, m_Description, m_Count;

    public void Fill(int level, int cooltime, string title, string desc, SceneObject window, Box anchor)
    {
        m_Contents.Alpha = 0;
        m_Title.ShowIf(level < 1);
        m_LevelTitle.ShowIf(level >= 1);
        m_Count.ShowIf(cooltime >= 1);
        (m_Title.Text, m_Description.Text) = (title, desc);
        m_LevelTitle.Text = $"{TextEnum.MESSAGE_UI_Skill_Tooltip_01.Text()}{level} {title}";
        m_Count.Text = $"{cooltime}{TextEnum.MESSAGE_UI_Skill_Tooltip_02.Text()}";
        Place(window, anchor);
        m_ToShow = true;
    }

    protected override void EachFrame()
    {
        if (m_ToShow)
            (m_ToShow, m_Contents.Alpha) = (false, 1);
    }

    /// <summary>The card opens towards the middle of the screen, so that it never leaves it.</summary>
    private void Place(SceneObject window, Box anchor)
    {
        UtilCode.SetRectTransform(window, anchor, copyWithSizeDelta: false);
        var (box, pixel) = (Box.Of(window), anchor.ToScreen(anchor.Rect.Center));
        box.Place += box.FromScreen(pixel);

        var rate = UtilCode.UI.CalcPointRate(pixel);
        rectTransform.Pivot = new(MathF.Round(rate.X), MathF.Round(rate.Y));
        rectTransform.Place = (Vector2.One - 2 * rectTransform.Pivot) * Gap;
    }
}

/// <summary>The tooltip of the play screen's buttons. It stays while the pointer is held, or for a given time.</summary>
public sealed class UI_Skill_Tooltip : UIPopupTween
{
    private float m_AutoCloseTime;

    public SkillTooltipCard m_Card;

    public override bool Instant => true;

    public void UpdateView(int level, int cooltime, string title, string desc, Box rectTransform, float autoCloseTime)
    {
        m_AutoCloseTime = autoCloseTime;
        m_Card.Fill(level, cooltime, title, desc, Owner, rectTransform);
        CancelTimer(Close);
        Reopen();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (m_AutoCloseTime > 0)
            After(m_AutoCloseTime, Close);
    }

    protected override void EachFrame()
    {
        if (m_AutoCloseTime == 0 && !Input.Held(MouseButtons.Left))
            Close();
    }
}

/// <summary>A tooltip that stays until the pointer is released anywhere.</summary>
public abstract class UI_Skill_TooltipUntilRelease : UIBase
{
    /// <summary>The release of the pointer in this frame may be the click that asks for it.</summary>
    private int m_shownIn;

    public SkillTooltipCard m_Card;

    public void UpdateView(int level, int cooltime, string title, string desc, Box rectTransform)
    {
        SetActiveObject(true);
        m_shownIn = Clock.Frame;
        m_Card.Fill(level, cooltime, title, desc, Owner, rectTransform);
    }

    protected override void EachFrame()
    {
        if (Clock.Frame != m_shownIn && Input.Released(MouseButtons.Left))
            Close();
    }
}

public sealed class UI_Skill_Tooltip_Inven : UI_Skill_TooltipUntilRelease;

public sealed class UI_Skill_Tooltip_Awaken : UI_Skill_TooltipUntilRelease;
