using System.Text.Json.Serialization;

/// <summary>
/// For containers that live as maps and are stored as plain arrays. Whoever stores an object calls these; JSON does so
/// by itself.
/// </summary>
public interface IStoredForm : IJsonOnSerializing, IJsonOnDeserialized
{
    void BeforeStore();

    void AfterLoad();

    void IJsonOnSerializing.OnSerializing() => BeforeStore();

    void IJsonOnDeserialized.OnDeserialized() => AfterLoad();
}
