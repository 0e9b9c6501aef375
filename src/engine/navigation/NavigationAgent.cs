using System.Numerics;

namespace Engine;

/// <summary>
/// Walks its object over the navigation mesh: by itself along a path, or by hand with <see cref="Move"/>. Off the mesh
/// it does nothing. Who puts the object elsewhere directly switches the agent off around it, or calls <see cref="Warp"/>.
/// </summary>
public sealed class NavigationAgent : Component
{
    /// <summary>Seconds without getting on after which it looks for another way, and for a moment pushes past others.</summary>
    private const float Patience = 0.3f;
    private const float PushTime = 1;

    /// <summary>Metres a second.</summary>
    [Optional] public float Speed = 3.5f;
    [Optional] public float Acceleration = 80;

    /// <summary>Degrees a second.</summary>
    [Optional] public float TurnSpeed = 7200;

    /// <summary>How far before the end of its path it stops.</summary>
    [Optional] public float StoppingDistance;

    /// <summary>The room that others leave it. Without a radius it walks through them.</summary>
    [Optional] public float Radius = 0.5f;
    [Optional] public float Height = 2;

    /// <summary>Who makes room for whom: 0 for nobody, 99 for all.</summary>
    [Optional] public int Priority = 50;

    /// <summary>Whether it makes room at all.</summary>
    [Optional] public bool Avoids = true;

    /// <summary>A bit for each area that it may walk on.</summary>
    [Optional] public int Areas = -1;

    private readonly NavigationPath path = new();
    private NavigationSystem? system;
    private Spot spot = new(Walkway.None, default);
    private int placeVersion;
    private int next;
    private float pace;
    private float leastRemaining;
    private float heldUp;
    private float pushesFor;

    public bool IsOnMesh => system?.Ground is not null && spot.Cell != Walkway.None;

    /// <summary>Where it was last sent.</summary>
    public Vector3 Destination { get; private set; }

    /// <summary>It was sent somewhere and knows a way; stays so after it has arrived.</summary>
    public bool HasPath => path.Count > 0;

    public PathStatus PathStatus => path.Status;

    /// <summary>Stands still but keeps its path.</summary>
    public bool IsStopped { get; set; }

    /// <summary>It is on its way along its path.</summary>
    public bool IsWalking => HasPath && !IsStopped && IsOnMesh && RemainingDistance > StoppingDistance;

    internal bool Yields => Avoids && IsWalking && pushesFor <= 0;

    /// <summary>Along the path; 0 without one.</summary>
    public float RemainingDistance => next < path.Count ? Vector3.Distance(Position, path[next]) + path.LengthFrom(next) : 0;

    /// <summary>Where it stands on the mesh, or its object's place when it is off it.</summary>
    public Vector3 Position => IsOnMesh ? spot.Point : Owner.Position;

    /// <summary>Corners that <see cref="CopyPath"/> gives.</summary>
    public int CornerCount => HasPath ? 1 + path.Count - next : 0;

    /// <summary>Sends it to a point, as near as it can get. The same point again costs nothing. False when there is no way at all.</summary>
    public bool GoTo(Vector3 point)
    {
        if (HasPath && Destination == point)
            return true;

        Destination = point;
        return Plan();
    }

    /// <summary>Gives it a path that was found before.</summary>
    public void Follow(NavigationPath found)
    {
        path.Take(found);
        if (HasPath)
            Destination = path[path.Count - 1];
        Begin();
    }

    public void DropPath()
    {
        path.Clear();
        next = 0;
    }

    /// <summary>Finds the way to a point over the areas that are open to it, without going there.</summary>
    public bool FindPath(Vector3 point, NavigationPath found) => Navigation.FindPath(Position, point, Areas, found);

    /// <summary>Copies the rest of its path: where it stands, then the corners still before it.</summary>
    public void CopyPath(NavigationPath target)
    {
        target.Clear();
        if (!HasPath)
            return;

        target.Add(Position);
        for (var i = next; i < path.Count; i++)
            target.Add(path[i]);
        target.Status = path.Status;
    }

    /// <summary>Where it comes on its path after that many metres, or its end.</summary>
    public Vector3 PointAhead(float way)
    {
        var point = Position;
        for (var i = next; i < path.Count; i++)
        {
            var distance = Vector3.Distance(point, path[i]);
            if (distance > way)
                return Vector3.Lerp(point, path[i], way / distance);

            (point, way) = (path[i], way - distance);
        }
        return point;
    }

    /// <summary>Puts it on the mesh near a point and forgets its path. False, and nothing changes, when there is no mesh there.</summary>
    public bool Warp(Vector3 point)
    {
        if (system?.Ground is not { } ground || !ground.Locate(point, Walkway.Reach, Areas, out var found))
            return false;

        DropPath();
        Stand(found);
        return true;
    }

    /// <summary>Walks a short way at once, sliding along the edges of the mesh.</summary>
    public void Move(Vector3 way)
    {
        Notice();
        if (IsOnMesh)
            Stand(system!.Ground!.Slide(spot, spot.Point + way, Areas));
    }

    /// <summary>How far it would come on a short way, sliding along the edges of the mesh.</summary>
    public Vector3 Slide(Vector3 way)
    {
        Notice();
        return IsOnMesh ? system!.Ground!.Slide(spot, spot.Point + way, Areas).Point - spot.Point : way;
    }

    protected internal override void WhenEnabled()
    {
        system = NavigationSystem.Running;
        system?.Add(this);
        Settle();
    }

    protected internal override void WhenDisabled()
    {
        system?.Remove(this);
        system = null;
        IsStopped = false;
        DropPath();
    }

    /// <summary>Holes or links have changed the mesh under it.</summary>
    internal void Reseat()
    {
        Settle();
        if (next < path.Count)
            Plan();
    }

    /// <summary>Looks for the mesh under its object.</summary>
    internal void Settle()
    {
        spot = new(Walkway.None, default);
        placeVersion = Owner.PlaceVersion;
        if (system?.Ground is { } ground && ground.Locate(Owner.Position, Walkway.Reach, Areas, out var found))
            Stand(found);
    }

    internal void Travel(float seconds)
    {
        Notice();
        if (!IsWalking)
        {
            pace = 0;
            return;
        }

        pace = MathF.Min(Speed, pace + Acceleration * seconds);
        var start = spot.Point;
        var left = MathF.Min(pace * seconds, RemainingDistance - StoppingDistance);
        while (left > 0 && next < path.Count)
            left -= Approach(path[next], left);

        Face(spot.Point - start, seconds);
        KeepGoing(seconds);
    }

    /// <summary>Others may crowd it off its way, or stand just where it must turn.</summary>
    private void KeepGoing(float seconds)
    {
        pushesFor -= seconds;
        heldUp += seconds;
        var remaining = RemainingDistance;
        if (remaining < leastRemaining)
            (leastRemaining, heldUp) = (remaining, 0);
        if (heldUp <= Patience)
            return;

        pushesFor = PushTime;
        Plan();
    }

    private bool Plan()
    {
        FindPath(Destination, path);
        Begin();
        return HasPath;
    }

    private void Begin()
    {
        // Where two pieces of ground touch at a corner, the path may begin on the other one.
        Settle();
        next = Math.Min(1, path.Count);
        heldUp = 0;
        leastRemaining = float.PositiveInfinity;
    }

    /// <summary>Goes towards a corner and on to the next one when it gets there; returns how much of the way that took.</summary>
    private float Approach(Vector3 corner, float way)
    {
        var distance = Vector3.Distance(spot.Point, corner);
        if (distance <= way)
        {
            Move(corner - spot.Point);
            next++;
            return distance;
        }

        Move((corner - spot.Point) * (way / distance));
        return way;
    }

    private void Face(Vector3 direction, float seconds)
    {
        direction.Y = 0;
        if (direction.LengthSquared() < 1e-8f)
            return;

        var angles = Owner.WorldAngles;
        var turn = MathF.IEEERemainder(MathF.Atan2(direction.X, direction.Z) * Angles.ToDegrees - angles.Y, 360);
        var most = TurnSpeed * seconds;
        Owner.WorldAngles = new(0, angles.Y + Math.Clamp(turn, -most, most), 0);
        placeVersion = Owner.PlaceVersion;
    }

    /// <summary>Takes note when something else has moved the object.</summary>
    private void Notice()
    {
        if (placeVersion == Owner.PlaceVersion)
            return;

        placeVersion = Owner.PlaceVersion;
        if (!IsOnMesh || Vector3.DistanceSquared(Owner.Position, spot.Point) > 1e-4f)
            Settle();
    }

    private void Stand(Spot found)
    {
        spot = found;
        Owner.Position = found.Point;
        placeVersion = Owner.PlaceVersion;
    }
}
