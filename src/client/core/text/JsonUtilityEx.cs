/*
 * Turns objects into JSON and back through System.Text.Json, with one set of options for both
 * directions. A modifier on the type metadata decides which members take part, so reading, writing
 * and overwriting agree on them. Lists and dictionaries go through small wrapper classes, which
 * give them a named field at the root; their readers return an empty collection when the text
 * holds none.
 */
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using System.Text.Unicode;
using Engine;

/// <summary>
/// Objects as JSON texts: what the engine stores of them, which is their public fields and the properties marked
/// <see cref="StoredAttribute"/>.
/// </summary>
public static class JsonUtilityEx
{
    /// <summary>
    /// Named literals let NaN and infinities be written, which otherwise throws. The encoder leaves
    /// most non-ASCII letters readable instead of escaping them.
    /// </summary>
    private static readonly JsonSerializerOptions Compact = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.Create(UnicodeRanges.All),
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutProperties } },
    };

    /// <summary>
    /// Copies Compact, so it must stay below it: static fields are initialised in textual order.
    /// </summary>
    private static readonly JsonSerializerOptions Pretty = new(Compact) { WriteIndented = true };

    public static object? FromJson(string json, Type type) => JsonSerializer.Deserialize(json, type, Compact);

    public static T? FromJson<T>(string json) => JsonSerializer.Deserialize<T>(json, Compact);

    /// <summary>Sets what the text names and leaves the other fields as they are.</summary>
    public static void FromJsonOverwrite(string json, object objectToOverwrite)
    {
        using var document = JsonDocument.Parse(json);
        var typeInfo = Compact.GetTypeInfo(objectToOverwrite.GetType());
        // Names match by exact case. A nested object is replaced by a new one, not merged, and a
        // member without a setter is skipped.
        foreach (var member in typeInfo.Properties)
        {
            if (document.RootElement.TryGetProperty(member.Name, out var value))
                member.Set?.Invoke(objectToOverwrite, value.Deserialize(member.PropertyType, Compact));
        }
        // Deserialize would run this callback itself; here the members are set singly, so it is
        // called by hand after the last.
        typeInfo.OnDeserialized?.Invoke(objectToOverwrite);
    }

    /// <summary>
    /// Goes by the runtime type, so fields of a derived class are written too.
    /// </summary>
    public static string ToJson(object obj, bool prettyPrint = false) =>
        JsonSerializer.Serialize(obj, obj.GetType(), prettyPrint ? Pretty : Compact);

    public static string FromListToJson<T>(List<T> targetList) => ToJson(new InnerList<T> { m_List = targetList });

    public static List<T> FromJsonToList<T>(string jsonString) => FromJson<InnerList<T>>(jsonString)?.m_List ?? [];

    public static string FromDictionaryToJson<TKey, TValue>(Dictionary<TKey, TValue> targetDictionary) where TKey : notnull =>
        ToJson(new InnerDictionary<TKey, TValue> { Dictionary = targetDictionary });

    /// <summary>Keys without a value and values without a key are dropped.</summary>
    public static Dictionary<TKey, TValue> FromJsonToDictionary<TKey, TValue>(string jsonString) where TKey : notnull =>
        FromJson<InnerDictionary<TKey, TValue>>(jsonString)?.Dictionary ?? [];

    private static void LeaveOutProperties(JsonTypeInfo type)
    {
        // Runs backwards because RemoveAt shifts the later entries. Fields carry a FieldInfo, so
        // they pass the test and stay.
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            if (type.Properties[i].AttributeProvider is PropertyInfo property && !property.IsDefined(typeof(StoredAttribute)))
                type.Properties.RemoveAt(i);
        }
    }

    public class InnerList<T>
    {
        public List<T> m_List = [];
    }

    public class InnerDictionary<TKey, TValue> : IStoredForm where TKey : notnull
    {
        public List<TKey> m_Keys = [];
        public List<TValue> m_Values = [];
        private Dictionary<TKey, TValue> m_Dictionary = [];

        public Dictionary<TKey, TValue> Dictionary { get => m_Dictionary; set => m_Dictionary = value; }

        public void BeforeStore()
        {
            // Keys and Values enumerate in the same order, so equal indexes form a pair: {1: "a",
            // 2: "b"} becomes [1, 2] and ["a", "b"].
            m_Keys = [.. m_Dictionary.Keys];
            m_Values = [.. m_Dictionary.Values];
        }

        /// <summary>
        /// Zip stops at the shorter list: three keys with two values give two pairs. A repeated key
        /// makes ToDictionary throw.
        /// </summary>
        public void AfterLoad() =>
            m_Dictionary = m_Keys.Zip(m_Values).ToDictionary(pair => pair.First, pair => pair.Second);
    }
}
