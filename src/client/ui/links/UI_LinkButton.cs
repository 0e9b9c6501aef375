/*
 * Opens or closes a linked frame according to m_type; closing also deletes the frame and drops the
 * reference, after which clicks have no effect.
 */
using Engine;

/// <summary>A button that shows and ends a screen which its template names.</summary>
public sealed class UI_LinkButton : BComponent
{
    public enum Type
    {
        TOGGLE = 0,
        OPEN = 1,
        CLOSE = 2,

        /// <summary>Does nothing.</summary>
        CHANGE_UILOADER = 3,
    }

    /// <summary>
    /// Starts as true, so the first toggle closes the frame.
    /// </summary>
    private bool m_isShow = true;

    public Type m_type;

    /// <summary>Gone for good after the first closing.</summary>
    [Optional] public UIFrame? m_linkUIFrame;

    public void OnClick()
    {
        switch (m_type)
        {
            case Type.TOGGLE: Toggle(); break;
            case Type.OPEN: Open(); break;
            case Type.CLOSE: Close(); break;
        }
    }

    public void Open()
    {
        if (!m_linkUIFrame.Exists())
            return;

        m_linkUIFrame.Open();
        m_isShow = true;
    }

    public void Close()
    {
        if (!m_linkUIFrame.Exists())
            return;

        m_linkUIFrame.Close();
        // The manager may be gone already; the frame is closed and the reference dropped even
        // then.
        if (UIManager.instance.Exists())
            UIManager.instance.Delete(m_linkUIFrame);
        m_linkUIFrame = null;
        m_isShow = false;
    }

    public void Toggle()
    {
        if (m_isShow)
            Close();
        else
            Open();
    }
}
