using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>A node of the scene: a name, a place, children and components.</summary>
public sealed partial class SceneObject : EngineObject
{
    public const string DefaultTag = "Untagged";
    public const string CopySuffix = "(Clone)";

    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private SceneObject? parent;
    private bool active = true;
    private bool isPrototype;
    private bool survivesSceneLoads;

    /// <summary>Makes an active root object in the running scene.</summary>
    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        if (parent is null)
        {
            IsLive = true;
            Scenes.AddRoot(this);
        }
        else
        {
            this.parent = parent;
            isPrototype = parent.isPrototype;
            parent.children.Add(this);
            IsLive = parent.IsLive;
        }
    }

    private SceneObject(string name, bool prototype)
    {
        Name = name;
        isPrototype = prototype;
    }

    public override string Name { get; set; }
    public string Tag { get; set; } = DefaultTag;
    public int Layer { get; set; }
    public ChildList Children => new(children);

    /// <summary>Destruction was asked for and comes at the end of the frame: no longer drawn or hit.</summary>
    public bool IsLeaving { get; internal set; }

    /// <summary>It is leaving, or something above it is.</summary>
    public bool IsGoing
    {
        get
        {
            for (var node = this; node is not null; node = node.parent)
            {
                if (node.IsLeaving)
                    return true;
            }
            return false;
        }
    }

    /// <summary>Active in the scene: its own flag and those of all its ancestors are set.</summary>
    public bool IsLive { get; private set; }

    /// <summary>The root of a template in stock: never live, found by no search, only copied.</summary>
    public bool IsPrototype => isPrototype;

    /// <summary>Its own flag; it is <see cref="IsLive"/> only when its ancestors are too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || IsDestroyed)
                return;

            active = value;
            RefreshLive();
        }
    }

    public SceneObject Root
    {
        get
        {
            var node = this;
            while (node.parent is not null)
                node = node.parent;
            return node;
        }
    }

    /// <summary>Stays when a scene replaces the loaded one. Root objects only.</summary>
    public bool SurvivesSceneLoads
    {
        get => survivesSceneLoads;
        set
        {
            if (parent is not null)
                Log.Warning($"{Path}: only a root object survives scene loads");
            else
                survivesSceneLoads = value;
        }
    }

    /// <summary>Names from the root down, as messages show them.</summary>
    public string Path => parent is null ? Name : $"{parent.Path}/{Name}";

    /// <summary>Makes the root of a template: it and all below it stay out of the scene.</summary>
    public static SceneObject NewPrototype(string name) => new(name, prototype: true);

    public SceneObject? Parent => parent;

    /// <summary>Puts it last below another object, or among the roots; keeps its local place unless told otherwise.</summary>
    public void SetParent(SceneObject? target, bool keepWorldPlace = false)
    {
        if (target == parent || IsDestroyed)
            return;

        for (var node = target; node is not null; node = node.parent)
        {
            if (node == this)
                throw new InvalidOperationException($"{Path} cannot stand below itself");
        }

        Host.Current.RaiseMoved(this);
        var (position, rotation) = keepWorldPlace ? (Position, Rotation) : default;
        var scale = keepWorldPlace ? Scale : default;
        if (parent is null)
            Scenes.RemoveRoot(this);
        else
            parent.children.Remove(this);

        parent = target;
        if (target is null)
        {
            Scenes.AddRoot(this);
        }
        else
        {
            target.children.Add(this);
            survivesSceneLoads = false;
        }

        MarkMoved();
        if (keepWorldPlace)
        {
            Scale = scale;
            Rotation = rotation;
            Position = position;
        }
        var prototype = target is { isPrototype: true };
        if (prototype != isPrototype)
            MarkPrototype(prototype);
        RefreshLive();
        Host.Current.RaiseMoved(this);
    }

    /// <summary>Its place among its siblings; setting it moves the others.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            var index = Math.Clamp(value, 0, siblings.Count - 1);
            if (siblings[index] == this)
                return;

            siblings.Remove(this);
            siblings.Insert(index, this);
            Host.Current.RaiseMoved(this);
        }
    }

    public void MoveFirst() => SiblingIndex = 0;

    public void MoveLast() => SiblingIndex = int.MaxValue;

    private List<SceneObject> Siblings => parent?.children ?? Scenes.Roots;

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    /// <summary>Adds a component; its created and enabled hooks run inside this call when the object is live.</summary>
    public Component Add(Type type)
    {
        var component = AddSilent(type);
        if (IsLive)
        {
            component.Create();
            component.Sync();
        }
        return component;
    }

    public override void Destroy()
    {
        if (!IsDestroyed && !IsLeaving)
            Host.Current.DestroyLater(this);
    }

    public override void DestroyNow()
    {
        if (IsDestroyed)
            return;

        if (!IsLeaving)
        {
            IsLeaving = true;
            Host.Current.RaiseMoved(this);
        }
        if (parent is null)
            Scenes.RemoveRoot(this);
        else
            parent.children.Remove(this);
        EndLife();
    }

    internal Component AddSilent(Type type)
    {
        var kind = ComponentClass.Of(type);
        var component = kind.Create();
        component.Attach(this, kind);
        components.Add(component);
        if (component is Placement place)
        {
            placement = place;
            MarkMoved();
        }
        return component;
    }

    internal void Detach(Component component)
    {
        components.Remove(component);
        if (placement != component)
            return;

        placement = null;
        MarkMoved();
    }

    private void EndLife()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].EndLife();
        for (var i = 0; i < children.Count; i++)
            children[i].EndLife();
        IsLive = false;
        IsDestroyed = true;

        // Whoever still holds this object shall not hold all that was on it.
        components.Clear();
        children.Clear();
    }

    private void MarkPrototype(bool prototype)
    {
        isPrototype = prototype;
        foreach (var child in children)
            child.MarkPrototype(prototype);
    }

    private bool ShouldBeLive => active && !isPrototype && !IsDestroyed && (parent is null || parent.IsLive);

    /// <summary>Creates what becomes live for the first time, all of it before the first enabled hook runs.</summary>
    private void RefreshLive()
    {
        if (IsLive == ShouldBeLive)
            return;

        var changed = Host.Current.RentObjects();
        CollectChanges(changed);
        if (IsLive)
        {
            foreach (var node in changed)
            {
                for (var i = 0; i < node.components.Count; i++)
                    node.components[i].Create();
            }
        }

        foreach (var node in changed)
        {
            for (var i = 0; i < node.components.Count; i++)
            {
                var component = node.components[i];
                component.Sync();
                if (!node.IsLive)
                    component.StopRoutines();
            }
        }
        Host.Current.ReturnObjects(changed);
        Host.Current.RaiseMoved(this);
    }

    private void CollectChanges(List<SceneObject> changed)
    {
        IsLive = ShouldBeLive;
        changed.Add(this);
        foreach (var child in children)
        {
            if (child.IsLive != child.ShouldBeLive)
                child.CollectChanges(changed);
        }
    }

    /// <summary>Brings an object to life that was put together silently (a copy, a scene's root).</summary>
    internal void Awaken() => RefreshLive();
}
