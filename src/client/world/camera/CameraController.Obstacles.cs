using System.Numerics;
using Engine;

// Never behind a wall, never below the ground.
public sealed partial class CameraController
{
    private const float Girth = 0.3f;

    /// <summary>The least height above the ground, and from where the ground is looked for.</summary>
    private const float Clearance = 0.5f, ProbeHeight = 30;

    private Vector3 FreePlace(Vector3 lookAt, Vector3 wanted)
    {
        var map = SceneManager.instance.Exists() ? SceneManager.instance.LayerMasks.Map : 0;
        var way = wanted - lookAt;
        var distance = way.Length();
        if (map == 0 || distance < 0.01f)
            return wanted;

        if (Setting.UseDistanceAdjust)
        {
            CastHit wall = default;
            if (Physics.CastSphere(lookAt, Girth, way / distance, distance, map, new Span<CastHit>(ref wall)) > 0)
                wanted = lookAt + way * Math.Clamp(wall.Distance / distance, 0.1f, 1);
        }
        if (Physics.CastRay(wanted with { Y = wanted.Y + ProbeHeight }, -Vector3.UnitY, ProbeHeight * 2, map, out CastHit ground) && wanted.Y < ground.Point.Y + Clearance)
            wanted.Y = ground.Point.Y + Clearance;
        return wanted;
    }
}
