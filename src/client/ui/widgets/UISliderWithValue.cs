/*
 * Writes the slider's value into a label on each change while enabled, and once on enabling, since
 * changes made while disabled go unheard.
 */
using Engine;

/// <summary>A slider that says its value.</summary>
public sealed class UISliderWithValue : BComponent
{
    public Slider slider;
    public Label text;
    public string unit = "";
    public int decimals = 2;

    /// <summary>
    /// With 2 decimals and the unit "s", 1.5 reads "1.50 s" where the culture uses a decimal point.
    /// </summary>
    public void ChangeValue(float value) => text.Text = $"{value.ToString($"n{decimals}")} {unit}";

    protected override void WhenEnabled()
    {
        slider.OnChange.Add(ChangeValue);
        ChangeValue(slider.Value);
    }

    protected override void WhenDisabled() => slider.OnChange.Clear();
}
