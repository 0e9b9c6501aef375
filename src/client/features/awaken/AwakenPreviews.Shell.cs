public partial class UI_AwakenAddStatusTab : BComponent
{
    public void SetCharacterIndex(int classIndex) { }
}

public partial class UI_AwakenSoulEquipmentPreview : BComponent
{
    /// <summary>
    /// Static and created once, so it is shared by all previews and outlives each of them.
    /// </summary>
    public static XAction<bool> OnOpenAwakenSoulItemMode { get; } = new();
}
