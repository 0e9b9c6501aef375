using System.Text.Json;
using System.Text.Json.Serialization;

namespace Server;

/// <summary>Whose a document is.</summary>
internal enum Scope
{
    World,
    Account,
    User,
    Character,
    Guild,
}

/// <summary>
/// Stored state: for each owner one object of a class, kept as JSON under the name of that class. Whatever a transaction has
/// asked for is compared with the stored text at its end, so nobody calls a save method.
/// </summary>
internal sealed class Documents(Database database, ServerClock clock)
{
    public static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
    };

    private readonly Dictionary<Key, Document> loaded = [];
    private readonly HashSet<Key> used = [];
    private readonly Dictionary<Type, Action<long, object>> updates = [];

    public T Get<T>(Scope scope, long owner) where T : class, new()
    {
        var key = new Key(scope, owner, typeof(T));
        if (loaded.TryGetValue(key, out var document))
        {
            used.Add(key);
            return (T)document.Value;
        }

        var stored = Read<T>(key);
        var value = stored ?? new T();
        loaded.Add(key, new Document(value) { Stored = JsonSerializer.Serialize(value, Json) });
        used.Add(key);
        if (stored is not null)
            updates.GetValueOrDefault(key.Kind)?.Invoke(owner, value);
        (value as IDated)?.KeepTo(clock);
        return value;
    }

    /// <inheritdoc cref="Feature.Updates"/>
    public void AddUpdate<T>(Action<long, T> update)
    {
        var others = updates.GetValueOrDefault(typeof(T));
        updates[typeof(T)] = others + ((owner, document) => update(owner, (T)document));
    }

    public void Delete(Scope scope, long owner)
    {
        database.Write("delete from document where scope = @0 and owner = @1", $"{scope}", owner);
        foreach (var key in loaded.Keys.Where(key => key.Scope == scope && key.Owner == owner).ToList())
        {
            loaded.Remove(key);
            used.Remove(key);
        }
    }

    public void Commit()
    {
        foreach (var key in used)
            Save(key, loaded[key]);
        database.Commit();
        used.Clear();
    }

    /// <summary>What was used may have been changed: it is read anew next time.</summary>
    public void Rollback()
    {
        foreach (var key in used)
            loaded.Remove(key);
        used.Clear();
        database.Rollback();
    }

    /// <summary>Takes back only what the work has changed, should it fail, and lets the rest of the transaction go on.</summary>
    /// <returns>Why it has failed; null when it has not.</returns>
    public Exception? Attempt(Action work)
    {
        foreach (var key in used)
            Save(key, loaded[key]);
        var earlier = used.ToDictionary(static key => key, key => loaded[key].Stored);
        database.Write("savepoint attempt");
        used.Clear();
        try
        {
            work();
            database.Write("release attempt");
            return null;
        }
        catch (Exception exception)
        {
            foreach (var key in used)
            {
                // Whoever holds what the work has only read goes on with it.
                if (earlier.TryGetValue(key, out var stored) && ToJson(key, loaded[key]) == stored)
                    loaded[key].Stored = stored;
                else
                    loaded.Remove(key);
            }
            used.Clear();
            // Fails where SQLite has taken back the whole transaction by itself: then that has failed.
            database.Write("rollback to attempt; release attempt");
            return exception;
        }
        finally
        {
            used.UnionWith(earlier.Keys.Where(loaded.ContainsKey));
        }
    }

    private T? Read<T>(Key key) where T : class => database.Read(
        "select json from document where scope = @0 and owner = @1 and kind = @2",
        row => JsonSerializer.Deserialize<T>(row.GetString(0), Json), $"{key.Scope}", key.Owner, key.Kind.Name).SingleOrDefault();

    private static string ToJson(Key key, Document document) => JsonSerializer.Serialize(document.Value, key.Kind, Json);

    private void Save(Key key, Document document)
    {
        var json = ToJson(key, document);
        if (json == document.Stored)
            return;
        database.Write("replace into document values (@0, @1, @2, @3)", $"{key.Scope}", key.Owner, key.Kind.Name, json);
        document.Stored = json;
    }

    private readonly record struct Key(Scope Scope, long Owner, Type Kind);

    private sealed record Document(object Value)
    {
        public required string Stored { get; set; }
    }
}
