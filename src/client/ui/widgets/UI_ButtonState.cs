using Engine;

/// <summary>A button that shows whether it is locked or has news.</summary>
[PlainTemplate(false)]
public partial class UI_ButtonState : UIBase
{
    public void SetNormalButton() { }

    public void SetIndicatorState(IndicatorState indicatorState) { }
}
