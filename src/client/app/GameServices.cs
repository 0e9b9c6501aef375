using Engine;

/// <summary>
/// Makes the services of the running game: every <see cref="SingletonBehaviour{T}"/>, each on an object of its own below
/// this one. A new service is there by being written.
/// </summary>
public sealed class GameServices : Component
{
    /// <summary>They come with something else: the prologue, the camera of a scene, a template.</summary>
    private static readonly Type[] MadeElsewhere =
        [typeof(GameApp), typeof(GameAppPrePlay), typeof(UIManager), typeof(CameraController)];

    protected override void WhenCreated()
    {
        foreach (var type in typeof(GameServices).Assembly.GetTypes())
        {
            if (IsService(type) && !System.Array.Exists(MadeElsewhere, other => other == type))
                new SceneObject(type.Name, Owner).Add(type);
        }
    }

    private static bool IsService(Type type) =>
        !type.IsAbstract && type.BaseType is { IsGenericType: true } above && above.GetGenericTypeDefinition() == typeof(SingletonBehaviour<>);
}
