/*
 * Shows a banner with a title, a description and one of two icons, then deletes its own frame.
 * UpdateView fills it and Play runs the fades; neither calls the other, so a caller needs both.
 */
using Engine;

/// <summary>Tells of a content that has opened.</summary>
public sealed class UI_ContentsOpen_Message : UIBase, IBanner
{
    private const float FadeSeconds = 0.1f, HoldSeconds = 3.5f;

    /// <summary>
    /// 3.5 + 2 * 0.1 = 3.7 seconds, the whole length of the sequence in Play; a step added there
    /// has to be counted here too.
    /// </summary>
    public const float ShownSeconds = HoldSeconds + 2 * FadeSeconds;

    public Group m_CanvasGroup;
    public Label m_TextTitle;
    public Label m_TextDescription;
    public Image m_ImageIconBig;
    public Image m_ImageIconSmall;
    public SceneObject m_ImageIconBigContainer;
    public SceneObject m_ImageIconSmallContainer;

    public UIFrame UiFrame => uiFrame;
    public Group CanvasGroup => m_CanvasGroup;

    public void UpdateView(string title, string description, string iconName, bool isBigIcon)
    {
        m_TextTitle.Text = title;
        m_TextDescription.Text = description;
        // Just one of the two containers is on, and only the matching image gets the sprite.
        m_ImageIconBigContainer.Active = isBigIcon;
        m_ImageIconSmallContainer.Active = !isBigIcon;
        (isBigIcon ? m_ImageIconBig : m_ImageIconSmall).Sprite = GameResourceManager.instance.GetSpriteFromPool(iconName);
    }

    /// <summary>Shows it for <see cref="ShownSeconds"/>; then it goes.</summary>
    public void Play()
    {
        m_CanvasGroup.Alpha = 0;
        Tweens.Sequence()
            .Append(m_CanvasGroup.FadeTo(1, FadeSeconds)).AppendPause(HoldSeconds).Append(m_CanvasGroup.FadeTo(0.1f, FadeSeconds))
            .WhenComplete(() => UIManager.instance.Delete(uiFrame));
    }
}
