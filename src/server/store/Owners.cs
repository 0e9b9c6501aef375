namespace Server;

/// <summary>Somebody who has documents, whether online or not.</summary>
internal abstract record Owner(Documents Documents, Scope Scope, long Number)
{
    protected Documents Documents { get; } = Documents;

    /// <summary>The owner's document of that class; a new one at first. Ask again in every transaction, and keep it in no field.</summary>
    public T State<T>() where T : class, new() => Documents.Get<T>(Scope, Number);
}

internal sealed record Account(Documents Documents, long Number) : Owner(Documents, Scope.Account, Number)
{
    /// <summary>Clients tell a user's shard by his number, as they do a character's.</summary>
    private const long FirstUser = 100_000_000_000_000;

    public User In(E_REALM realm) => new(Documents, FirstUser + Number * 10 + (int)realm);
}

/// <summary>An account in one realm, which knows it by a number of its own. It has what its characters there share.</summary>
internal sealed record User(Documents Documents, long Number) : Owner(Documents, Scope.User, Number);

internal sealed record Character(Documents Documents, long Number, Account Account, E_REALM Realm, string Name)
    : Owner(Documents, Scope.Character, Number)
{
    public User User => Account.In(Realm);
    public Profile Profile => State<Profile>();
    public int Class => Profile.Class;
    public int Level => Profile.Level;
}

/// <summary>What nearly every feature needs to know of a character.</summary>
internal sealed class Profile
{
    public int Class { get; set; }
    public int Level { get; set; } = 1;

    /// <summary>All that was gained since level 1.</summary>
    public long Experience { get; set; }

    /// <summary>The choices of face, hair and colours.</summary>
    public ushort[] Form { get; set; } = new ushort[(int)E_CHARACTER_FORM.MAX];

    /// <summary>When the character is deleted, in seconds since 1970; 0 for one that stays.</summary>
    public int DeleteTime { get; set; }
}
