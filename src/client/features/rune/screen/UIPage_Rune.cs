/*
 * Hosts the rune window as a page. OnOpen loads the window and hooks the back press, which is
 * offered to the window first and leaves the page only if the window did not use it. Before that
 * there is no window, so the other methods check for it.
 */
using Engine;

/// <summary>The relics and the rune bag.</summary>
public sealed class UIPage_Rune : UIPageBase
{
    private UI_Rune? m_Window;

    public override TextEnum GetTitleTextKey() => m_Window.Exists() && m_Window.IsDevelopmentActive ? TextEnum.UI_RuneDevelopment_100443 : TextEnum.UI_Rune_100094;

    public void OnClickPrev()
    {
        if (m_Window.Exists() && m_Window.OnClickPrev())
            return;

        UI_ItemInfoPopupBoth.HideAll();
        m_parent.BackTo();
    }

    public void OpenRuneDevelopment(UI_Rune.States states)
    {
        if (m_Window.Exists())
            m_Window.OpenRuneDevelopment(states);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        m_Window = LoadUI<UI_Rune>();
        m_Window.SetActiveObject(true);
        OnPrevEvent = OnClickPrev;
    }
}
