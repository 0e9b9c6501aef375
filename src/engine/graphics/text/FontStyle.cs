namespace Engine;

public enum FontFace : byte
{
    /// <summary>Clear and plain, for everything that is read in passing.</summary>
    Text,

    /// <summary>With serifs, for titles and names of places.</summary>
    Title,
}

public readonly record struct FontStyle(FontFace Face = FontFace.Text, bool Bold = false, bool Italic = false);
