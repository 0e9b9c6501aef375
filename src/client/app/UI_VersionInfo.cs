using Engine;

/// <summary>The versions, and the host that the player is on, in a corner of the screen.</summary>
[PlainTemplate(false)]
public sealed class UI_VersionInfo : UIBase
{
    private string m_Version = "";

    public Label m_Text;

    /// <param name="roomNumber">The number of the field that the player is on.</param>
    public void SetRooomNumber(long roomNumber) => m_Text.Text = $"{m_Version}\nRoom: {roomNumber}";

    public void SetVersionTextVisible(bool visible) => m_Text.Owner.Active = visible;

    protected override void WhenStarted()
    {
        m_Version = OrlinClientVer.Describe();
        m_Text.Text = m_Version;
    }
}

/// <summary>The version as the servers know it.</summary>
public sealed class UI_OrlinClientVer : BComponent
{
    public Label m_Text;

    protected override void WhenStarted() => m_Text.Text = $"Client ver : {OrlinClientVer.GetVerForPacket()}";
}
