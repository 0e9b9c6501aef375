/*
 * Declares the preset popup and its button, whose methods taking a map index are empty.
 */
using Engine;

public partial class UI_Preset_Popup_Button : BComponent
{
    public XAction OnClickPresetPopupButton { get; } = new();

    public void SetPresetGroupByMapIndex(int mapIndex) { }
}

[PlainTemplate(false)]
public partial class UI_Preset_Popup : UIPopup
{
    public void UpdateView(int mapIndex) { }
}
