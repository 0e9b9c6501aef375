using Engine;

/// <summary>What members should know before they share their materials with the guild.</summary>
public sealed class UI_BMessageBox_Guild : UIPopup, IGuildWindow
{
    private static readonly TextEnum[] Lines =
        [TextEnum.Guild_Care_UI_Message01, TextEnum.Guild_Care_UI_Message02, TextEnum.Guild_Care_UI_Message03,
            TextEnum.Guild_Care_UI_Message04, TextEnum.Guild_Care_UI_Message05, TextEnum.Guild_Care_UI_Message06];

    public Label m_uiTextContents;

    protected override void WhenEnabled() =>
        m_uiTextContents.Text = string.Join('\n', Lines.Select(static line => TextDataTable.instance.GetText(line)));
}
