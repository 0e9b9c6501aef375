namespace Server;

/// <summary>The realms fight each other on one host, for points.</summary>
internal abstract class RealmFight(MapHost host, ConflictData row)
{
    public MapHost Host => host;
    public ConflictData Row => row;

    /// <summary>By realm.</summary>
    public int[] Points { get; } = new int[3];

    /// <summary>None while both have as many.</summary>
    public E_REALM Leader => Points[(int)E_REALM.TARSK].CompareTo(Points[(int)E_REALM.HOLLIN]) switch
    {
        > 0 => E_REALM.TARSK,
        < 0 => E_REALM.HOLLIN,
        _ => E_REALM.NONE,
    };

    /// <summary>With no points at all nothing was fought for.</summary>
    public bool IsDraw => Leader == E_REALM.NONE && Points[(int)E_REALM.TARSK] > 0;

    public bool IsWon => Math.Max(Points[(int)E_REALM.TARSK], Points[(int)E_REALM.HOLLIN]) >= row.MaxPoint;

    /// <summary>All who fight and live, those who fill the ranks too.</summary>
    public IEnumerable<CharacterActor> Fighters => host.Actors.OfType<CharacterActor>().Where(actor => !actor.IsDead && Includes(actor));

    public abstract bool Includes(CharacterActor actor);
}
