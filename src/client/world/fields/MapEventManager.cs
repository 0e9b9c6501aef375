using Engine;

/// <summary>What happens on the map when its conditions are met.</summary>
public partial class MapEventManager : SingletonBehaviour<MapEventManager>
{
    public SceneObject CreateEventObjectGroup() => new("EventObjects");

    public void ClearMapEvents() { }

    public void LoadMapEvents(SceneData scene) { }

    /// <summary>Tells the server what has happened on the map already.</summary>
    public void Send_AllInvokedMapEvents(SceneData scene) { }
}

/// <summary>An event of the map.</summary>
public partial class MapEventData
{
    /// <summary>What the event does it to: a scene, if it sends the player there.</summary>
    public int ActionField { get; set; }

    /// <summary>The object of the map that has the event.</summary>
    public int AgentID { get; set; }
}
