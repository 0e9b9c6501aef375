/// <summary>The projectiles of one volley: together they damage each actor once and play their sound once.</summary>
public sealed class ProjectileGroup
{
    private readonly List<ProjectileCarrier> projectiles = [];
    private readonly HashSet<LivingObject> hitObjects = [];

    public bool IsSoundPlayed { get; set; }

    public void AddProjectile(ProjectileCarrier projectile)
    {
        projectile.Group = this;
        projectiles.Add(projectile);
    }

    public void AddHitObject(LivingObject actor) => hitObjects.Add(actor);

    public bool IsFirstHitObject(LivingObject actor) => !hitObjects.Contains(actor);
}
