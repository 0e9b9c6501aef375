/*
 * Hands out projectile carriers and takes them back through one pool, keyed by effect name. Awake
 * has to run first, since it gives the pool its callbacks and sets the object under which returned
 * carriers are parked. Get and GetAsync draw from the pool, whose create callbacks copy the
 * effect's template, and Place then detaches the carrier and switches it on. Return goes the other
 * way: it switches the carrier off, parks it and gives it to the pool.
 */
using System.Numerics;
using Engine;

/// <summary>Keeps spare projectiles by the name of their effect, over all scenes.</summary>
public sealed class ProjectileManager : GameAppManager
{
    private const float IdleSeconds = 1800;

    private readonly ObjectPool<string, ProjectileCarrier> m_Pool = new();
    private SceneObject? m_Owner;

    /// <summary>The game's, or the prologue's; null when neither runs.</summary>
    public static ProjectileManager? Current =>
        GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.ProjectiileManager : GameApp.instance is var app && app.Exists() ? app.ProjectiileManager : null;

    public override void OnCreate(GameApp app) => Awake(app.Owner);

    /// <param name="owner">Spare projectiles are parked below it.</param>
    public void Awake(SceneObject owner)
    {
        m_Owner = owner;
        m_Pool.Create(CreateProjectile, CreateProjectileAsync, OnGet, DestroyProjectile, ReturnProjectile);
        m_Pool.PoolObjectLifeTime = IdleSeconds;
    }

    public override void OnDestroy() => m_Pool.Clear();

    public void ProcessOldInstances() => m_Pool.ProcessOldInstances();

    public void ProcessDestroyQueue() => m_Pool.ProcessDestroyQueue();

    /// <summary>
    /// The offset is in the start's own axes: with the start at (10, 0, 0) and turned 90 degrees
    /// about Y, an offset of (0, 0, 1) puts the carrier at (11, 0, 0). Null when there is no
    /// carrier to place.
    /// </summary>
    public ProjectileCarrier? Get(string path, SceneObject start, Vector3 offset) =>
        Place(m_Pool.Get(path, start), start.Position + Vector3.Transform(offset, start.Rotation), start.Rotation);

    /// <summary>Calls back with a carrier placed where the parent is now, or with none: at once when there is a spare one.</summary>
    public void GetAsync(string path, Action<ProjectileCarrier?> onComplete, SceneObject parent, Vector3 offset)
    {
        // Both are read before the request, so a parent that moves or goes while the effect loads
        // does not change the place.
        var rotation = parent.Rotation;
        var position = parent.Position + Vector3.Transform(offset, rotation);
        m_Pool.GetAsync(path, parent, (_, carrier) => onComplete(Place(carrier, position, rotation)));
    }

    public void Return(string? path, ProjectileCarrier? projectile)
    {
        if (!projectile.Exists())
            return;

        // Without a key it can't be filed under an effect, so it is reported and destroyed instead
        // of pooled.
        if (string.IsNullOrEmpty(path))
        {
            CrashReporter.instance.LogException(new InvalidOperationException("ProjectilePool null key:" + projectile.Owner.Name));
            projectile.Owner.Destroy();
            return;
        }
        projectile.Owner.Active = false;
        projectile.Owner.SetParent(m_Owner);
        m_Pool.Return(path, projectile);
    }

    private static ProjectileCarrier? Place(ProjectileCarrier? carrier, Vector3 position, Quaternion rotation)
    {
        if (!carrier.Exists())
            return null;

        // It is detached first, so that it does not move along with the parent it was drawn for.
        // The tuple assigns from left to right: the carrier is in place before it becomes active,
        // and does not appear where it was last.
        carrier.Owner.SetParent(null);
        (carrier.Owner.Position, carrier.Owner.Rotation, carrier.Owner.Active) = (position, rotation, true);
        return carrier;
    }

    private static ProjectileCarrier? CreateProjectile(string key, SceneObject? parent) =>
        EffectDataTable.instance.GetByName(key) is { } row ? Instantiate(GameResourceManager.instance.Load<Effect>(row.AssetPath), key, parent) : null;

    private static void CreateProjectileAsync(string key, SceneObject? parent, Action<ProjectileCarrier?> onComplete)
    {
        if (EffectDataTable.instance.GetByName(key) is { } row)
            GameResourceManager.instance.LoadAsync<Effect>(row.AssetPath, LOAD_PRIORITY.CHARACTER, (_, asset) => onComplete(Instantiate(asset as Effect, key, parent)));
        else
            onComplete(null);
    }

    private static ProjectileCarrier? Instantiate(Effect? template, string key, SceneObject? parent)
    {
        if (!template.Exists())
            return null;

        // After an asynchronous load the parent may be gone; the copy is then made without one.
        var carrier = template.Owner.Copy(parent.Exists() ? parent : null).GetOrAddComponent<ProjectileCarrier>();
        carrier.Name = key;
        return carrier;
    }

    private static void OnGet(ProjectileCarrier carrier, SceneObject? parent) => carrier.Owner.SetParent(parent);

    private static void DestroyProjectile(ProjectileCarrier carrier)
    {
        if (carrier.Exists())
            carrier.Owner.Destroy();
    }

    private static void ReturnProjectile(ProjectileCarrier carrier) => carrier.Clear();
}
