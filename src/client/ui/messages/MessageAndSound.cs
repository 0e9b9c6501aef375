/// <summary>A line, and the sound that goes with it.</summary>
/// <param name="SoundKey">Blank for none.</param>
public readonly record struct MessageAndSound(string Message, string? SoundKey)
{
    public MessageAndSound(TextEnum textEnum)
        : this(TextDataTable.instance.GetText(textEnum), TextDataTable.instance.GetSoundKey(textEnum)) { }
}
