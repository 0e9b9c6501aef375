using System.Globalization;
using Engine;

/// <summary>Says what opens it while it is locked, and how many entries are left once it is open.</summary>
public class UI_ButtonStateWithLockText : UI_ButtonState
{
    private static readonly Color NoTicketColor = new(1, 0.35f, 0.27f);

    [Optional] public Label? m_LockText;

    /// <summary>With its parent it is seen only while the button is open.</summary>
    [Optional] public Label? m_TicketCountText;

    /// <inheritdoc cref="m_TicketCountText"/>
    [Optional] public Label? m_OpenStateText;

    public override void SetStateType(StateType stateType, bool forceChange)
    {
        base.SetStateType(stateType, forceChange);
        ShowParent(m_TicketCountText);
        ShowParent(m_OpenStateText);
    }

    public void SetLock(bool isLock)
    {
        if (isLock)
            LockButton();
        else
            UnlockButton();
    }

    public void SetLockText(string text) => m_LockText.Write(text);

    public void SetTicketCount(int ticketCount)
    {
        m_TicketCountText.Write(string.Create(CultureInfo.InvariantCulture, $"x{ticketCount}"));
        m_TicketCountText.Paint(ticketCount < 1 ? NoTicketColor : Color.White);
    }

    public void SetOpenStateString(string openStateString) => m_OpenStateText.Write(openStateString);

    private void ShowParent(Label? label)
    {
        if (label.Exists())
            label.Owner.Parent.ShowIf(ButtonStateType != StateType.Lock);
    }
}
