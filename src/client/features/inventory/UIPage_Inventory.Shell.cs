public partial class UIPage_Inventory
{
    /// <summary>
    /// Does nothing, so it needs no loaded screen.
    /// </summary>
    public static void WarmupPreviewCharacter() { }

    public XAction<UI_CharacterInfo> OnLoadCompletedEvent { get; } = new();

    /// <summary>
    /// Runs the callback before it returns.
    /// </summary>
    public void OnClickCurrency(Action callback) => callback();
}
