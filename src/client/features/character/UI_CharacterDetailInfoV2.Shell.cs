public partial class UI_CharacterDetailInfoV2 : UIPopup
{
    public XAction OnClosed { get; } = new();

    public void SetDataSource(CharacterObjectData data) { }

    public void DisableCloseButton() { }

    /// <summary>
    /// Runs the listeners of OnClosed in place of the base's Close, which is not called.
    /// </summary>
    public override void Close() => OnClosed.DoEach();
}
