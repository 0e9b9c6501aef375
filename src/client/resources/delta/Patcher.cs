/// <summary>Makes a new file out of an old one and a patch.</summary>
public static class Patcher
{
    /// <summary>Null when it went well; else what stopped it, and the new stream holds a part only.</summary>
    public static Exception? ApplyPatch(Stream oldStream, Stream patchStream, Stream newStream)
    {
        try
        {
            using var reader = new BinaryReader(patchStream, System.Text.Encoding.UTF8, leaveOpen: true);
            using var oldFile = new StreamWrapper(oldStream, buffered: true);
            using var patch = new StreamWrapper(patchStream, buffered: false);
            while (patchStream.Position < patchStream.Length)
            {
                var command = DiffCommand.ReadCommand(reader);
                if (command.Type == DiffCommandTypes.Copy)
                    oldFile.WriteTo(command.Position, newStream, command.Length);
                else if (patch.WriteTo(patchStream.Position, newStream, command.Length) < command.Length)
                    throw new EndOfStreamException("The patch is cut off.");
            }
            return null;
        }
        catch (Exception exception)
        {
            return exception;
        }
    }
}
