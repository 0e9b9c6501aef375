using Engine;

/// <summary>Tells of a content that has opened.</summary>
public sealed class UI_ContentsOpen_Message : UIBase
{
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
        m_ImageIconBigContainer.Active = isBigIcon;
        m_ImageIconSmallContainer.Active = !isBigIcon;
        (isBigIcon ? m_ImageIconBig : m_ImageIconSmall).Sprite = GameResourceManager.instance.GetSpriteFromPool(iconName);
    }
}
