using System.Globalization;
using Engine;

/// <summary>A number that the player chooses with a slider and its buttons, or types.</summary>
public sealed class GuildAmountInput : BComponent
{
    private Func<long, long> m_valueAt = static position => position;
    private long m_lastPosition;
    private int m_typedStep = 1;
    private bool m_isWriting;

    public UI_SliderWithStepButtons m_slider;
    public TextInput m_input;

    public long Value { get; private set; }

    /// <summary>The player has chosen another number.</summary>
    public XAction OnChanged { get; } = new();

    protected override void WhenCreated()
    {
        // Its end may be a little before or after the last position, which a float does not always hold.
        m_slider.OnValueChanged.Add(_ => Choose(m_slider.Value < m_slider.MaxValue ? (long)MathF.Round(m_slider.Value) : m_lastPosition));
        m_input.OnChange.Add(Read);
        m_input.OnEndEdit.Add(Read);
    }

    /// <summary>Whole steps from the least number on; the last one may be shorter.</summary>
    public void SetRange(long least, long most, int step, long value) =>
        SetPositions(step < 1 || most < least ? 0 : (most - least + step - 1) / step, position => Math.Min(least + position * step, Math.Max(most, least)), value);

    /// <summary>Only these numbers, in ascending order.</summary>
    /// <param name="typedStep">What is typed is taken down to a multiple of it.</param>
    public void SetChoices(IReadOnlyList<int> choices, int value, int typedStep)
    {
        m_typedStep = typedStep;
        SetPositions(choices.Count - 1, position => choices[(int)position], value);
    }

    private void SetPositions(long last, Func<long, long> valueAt, long value)
    {
        (m_lastPosition, m_valueAt) = (last, valueAt);
        m_isWriting = true;
        // So far up a float may skip whole numbers.
        m_slider.StepValue = MathF.Max(1, MathF.BitIncrement(last) - last);
        m_slider.SetValueRange(0, Math.Max(last, 0));
        m_isWriting = false;
        Choose(PositionOf(value));
    }

    /// <summary>The highest position whose number is not above it.</summary>
    private long PositionOf(long value)
    {
        var (position, last) = (0L, m_lastPosition);
        while (position < last)
        {
            var middle = position + (last - position + 1) / 2;
            if (m_valueAt(middle) <= value)
                position = middle;
            else
                last = middle - 1;
        }
        return position;
    }

    private void Choose(long position)
    {
        if (m_isWriting)
            return;

        m_isWriting = true;
        Value = m_valueAt(position);
        m_slider.Value = position;
        if (!m_input.IsEditing)
            m_input.Text = StringUtil.StringThousandsSeperate(Value);
        m_isWriting = false;
        OnChanged.DoEach();
    }

    /// <summary>What is no number counts as none.</summary>
    private void Read(string text)
    {
        _ = long.TryParse(text, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number);
        Choose(PositionOf(Math.Max(number, 0) / m_typedStep * m_typedStep));
    }
}
