using Engine;

/// <summary>An asset on its way, whose owner may lose interest in it.</summary>
public class ResourceRequest<T>(string path) where T : class
{
    public enum States
    {
        Create = 0,

        /// <summary>Nothing is to be made when the asset arrives.</summary>
        Delete = 1,
    }

    public string Path { get; protected set; } = path;
    public T? Obj { get; set; }
    public States State { get; set; }
    public bool LoadComplete { get; set; }
}

public sealed class GameObjectRequest(string path) : ResourceRequest<SceneObject>(path);
