using Engine;

/// <summary>Puts a short text together from its end to its beginning, without a string until a label needs one.</summary>
public sealed class LabelTextBuffer(int capacity)
{
    private readonly char[] m_Buffer = new char[capacity];
    private int m_Offset = capacity;

    public ReadOnlySpan<char> Written => m_Buffer.AsSpan(m_Offset);

    public void PushBegin() => m_Offset = m_Buffer.Length;

    public void Push(char value) => m_Buffer[--m_Offset] = value;

    public void Push(string value)
    {
        for (var i = value.Length - 1; i >= 0; i--)
            Push(value[i]);
    }

    /// <summary>Writes nothing for a negative number.</summary>
    public void Push(int value)
    {
        if (value == 0)
            Push('0');
        for (; value > 0; value /= 10)
            Push((char)('0' + value % 10));
    }

    public void SetText(Label label)
    {
        if (!Written.SequenceEqual(label.Text))
            label.Text = Written.ToString();
    }
}
