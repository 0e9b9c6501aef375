using Engine;

/// <summary>Opens and closes a panel, over what lies beside it.</summary>
[Addition]
public sealed class TogglePanelButton : BComponent
{
    public void TogglePanel(SceneObject panel)
    {
        panel.Active = !panel.Active;
        panel.MoveLast();
    }
}

/// <summary>A button that is to appear, or to go, after some seconds of the server's time.</summary>
public sealed class ButtonShowinfo(bool show, float showSecondTime)
{
    public bool m_Show = show;
    public DateTime m_ChangeTime = NetworkManager.GetCurrentServerTime(false, false).AddSeconds(showSecondTime);
}

/// <summary>Says what a currency of the top bar is.</summary>
[PlainTemplate(false)]
public class UI_TooltipTopbarDescription : UIBase
{
    public Label m_TextBox;

    public Label TextBox => m_TextBox;
}
