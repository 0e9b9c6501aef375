namespace Engine;

/// <summary>A field of a <see cref="DataAsset"/> that is worked out anew after loading.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotKeptAttribute : Attribute;

/// <summary>
/// A record that is kept in a file: all its fields, private ones too, hold numbers, texts, enumerations, arrays, lists,
/// sets, dictionaries and plain records of these.
/// </summary>
public abstract class DataAsset : Asset
{
    public const string Extension = ".data";

    /// <summary>Called when all fields are filled: work out what is not kept.</summary>
    protected internal virtual void WhenLoaded() { }

    public void Write(Stream stream)
    {
        using var writer = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        writer.Write(GetType().Name);
        DataFormat.Of(GetType()).Write(writer, this);
    }

    /// <summary>Fields that the file does not know keep their first value; those that the class no longer has are skipped.</summary>
    /// <param name="type">The class that is asked for; the file may hold one that is derived from it.</param>
    /// <exception cref="InvalidDataException">The stream holds another class or is damaged.</exception>
    public static DataAsset Read(Stream stream, Type type)
    {
        using var reader = new BinaryReader(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        try
        {
            var name = reader.ReadString();
            var held = name == type.Name ? type : Array.Find(type.Assembly.GetTypes(), other => other.Name == name && other.IsSubclassOf(type));
            var asset = held is null ? throw new InvalidDataException($"holds a {name}, not a {type.Name}") : (DataAsset)DataFormat.Of(held).Read(reader)!;
            asset.WhenLoaded();
            return asset;
        }
        catch (Exception exception) when (exception is EndOfStreamException or FormatException or OverflowException or ArgumentException)
        {
            throw new InvalidDataException($"a damaged {type.Name}: {exception.Message}", exception);
        }
    }
}
