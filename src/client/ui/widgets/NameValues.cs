using System.Globalization;
using Engine;

/// <summary>A name and what it stands for, such as a stat and its amount.</summary>
public class UI_NameValueComponent : BComponent
{
    public Label m_name;
    public Label m_value;

    public void SetTitle(string name) => m_name.Text = name;

    public void SetValue(string value) => m_value.Text = value;

    /// <param name="isPercent">1 is shown as 100%.</param>
    /// <param name="isVariation">Marks it as a gain or a loss, by an arrow and its colour.</param>
    public void SetValue(int value, bool isPercent, bool isVariation) =>
        Show(value, isPercent, isVariation, value.ToString("#,##0", CultureInfo.CurrentCulture));

    /// <inheritdoc cref="SetValue(int, bool, bool)"/>
    public void SetValue(float value, bool isPercent, bool isVariation) =>
        Show(value, isPercent, isVariation, value.ToString("#,##0.#", CultureInfo.CurrentCulture));

    public void Set(string name, string value)
    {
        SetTitle(name);
        SetValue(value);
    }

    /// <inheritdoc cref="SetValue(int, bool, bool)"/>
    public void Set(string name, int value, bool isPercent, bool isVariation)
    {
        SetTitle(name);
        SetValue(value, isPercent, isVariation);
    }

    /// <inheritdoc cref="SetValue(int, bool, bool)"/>
    public void Set(string name, float value, bool isPercent, bool isVariation)
    {
        SetTitle(name);
        SetValue(value, isPercent, isVariation);
    }

    private void Show(float value, bool isPercent, bool isVariation, string number)
    {
        var text = isPercent ? $"{(value * 100).ToString("#,##0.00", CultureInfo.CurrentCulture)}%" : number;
        m_value.Text = isVariation && value != 0 ? StatusObjectData.GetDisplayString_RichText(text, value > 0) : text;
    }
}

/// <summary>A name with several values.</summary>
public class UI_NameValuesComponent : BComponent
{
    public Label m_name;
    public Label[] m_values = [];

    /// <summary>The text, not the object's name.</summary>
    public new string Name
    {
        set => m_name.Text = value;
    }

    public void SetValue(int index, string value) => m_values.ElementAtOrDefault(index).Write(value);
}
