using System.Globalization;
using Engine;

/// <summary>A number that the player chooses with a slider and its buttons, or types.</summary>
public sealed class GuildAmountInput : BComponent
{
    private Func<int, int> m_valueAt = static position => position;
    private int m_lastPosition, m_typedStep = 1;
    private bool m_isWriting;

    public UI_SliderWithStepButtons m_slider;
    public TextInput m_input;

    public int Value { get; private set; }

    /// <summary>The player has chosen another number.</summary>
    public XAction OnChanged { get; } = new();

    protected override void WhenCreated()
    {
        m_slider.OnValueChanged.Add(_ => Choose((int)MathF.Round(m_slider.Value)));
        m_input.OnEndEdit.Add(Read);
    }

    /// <summary>Whole steps from the least number on; the last one may be shorter.</summary>
    public void SetRange(int least, int most, int step, int value) =>
        SetPositions(step < 1 || most < least ? 0 : (most - least + step - 1) / step, position => Math.Min(least + position * step, Math.Max(most, least)), value);

    /// <summary>Only these numbers, in ascending order.</summary>
    /// <param name="typedStep">What is typed is taken down to a multiple of it.</param>
    public void SetChoices(IReadOnlyList<int> choices, int value, int typedStep)
    {
        m_typedStep = typedStep;
        SetPositions(choices.Count - 1, position => choices[position], value);
    }

    private void SetPositions(int last, Func<int, int> valueAt, int value)
    {
        (m_lastPosition, m_valueAt) = (last, valueAt);
        m_isWriting = true;
        m_slider.SetValueRange(0, Math.Max(last, 0));
        m_isWriting = false;
        Choose(PositionOf(value));
    }

    /// <summary>The highest position whose number is not above it.</summary>
    private int PositionOf(int value)
    {
        var position = 0;
        while (position < m_lastPosition && m_valueAt(position + 1) <= value)
            position++;
        return position;
    }

    private void Choose(int position)
    {
        if (m_isWriting)
            return;

        m_isWriting = true;
        Value = m_valueAt(position);
        m_slider.Value = position;
        m_input.Text = StringUtil.StringThousandsSeperate(Value);
        m_isWriting = false;
        OnChanged.DoEach();
    }

    /// <summary>What is no number counts as none.</summary>
    private void Read(string text)
    {
        _ = long.TryParse(text, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number);
        Choose(PositionOf((int)Math.Clamp(number, 0, int.MaxValue) / m_typedStep * m_typedStep));
    }
}
