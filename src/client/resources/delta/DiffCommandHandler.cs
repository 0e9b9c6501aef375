/// <summary>Joins commands that continue each other and writes the others out.</summary>
public sealed class DiffCommandHandler(BinaryWriter writer, StreamWrapper newFile)
{
    /// <summary>
    /// Held back and not yet written, so that the next call can still lengthen it.
    /// </summary>
    private DiffCommand m_CurrentDiffCommand;

    public void SetCopyCommand(long position, long length)
    {
        var current = m_CurrentDiffCommand;
        if (current.Type == DiffCommandTypes.Copy && position == current.Position + current.Length)
            m_CurrentDiffCommand = current with { Length = current.Length + length };
        else
            Begin(new(DiffCommandTypes.Copy, position, length));
    }

    public void SetAddCommand(long position, long length)
    {
        // Position is not compared: the generator adds byte after byte, and a copy in between
        // would have replaced the pending command. Adds at 5, 6 and 7 thus become one add at 5 of
        // length 3.
        var current = m_CurrentDiffCommand;
        if (current.Type == DiffCommandTypes.Add)
            m_CurrentDiffCommand = current with { Length = current.Length + length };
        else
            Begin(new(DiffCommandTypes.Add, position, length));
    }

    /// <summary>Writes what is pending; the last call of a patch.</summary>
    public void EmitCommand() => m_CurrentDiffCommand.Write(writer, newFile);

    private void Begin(DiffCommand next)
    {
        // The pending command goes out first, which keeps the patch in the order of the new file.
        EmitCommand();
        m_CurrentDiffCommand = next;
    }
}
