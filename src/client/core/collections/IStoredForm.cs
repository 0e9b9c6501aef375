using System.Text.Json.Serialization;

/// <summary>For containers that live as maps and stand in a JSON text as plain arrays. Data files keep the map itself.</summary>
public interface IStoredForm : IJsonOnSerializing, IJsonOnDeserialized
{
    void BeforeStore();

    void AfterLoad();

    void IJsonOnSerializing.OnSerializing() => BeforeStore();

    void IJsonOnDeserialized.OnDeserialized() => AfterLoad();
}
