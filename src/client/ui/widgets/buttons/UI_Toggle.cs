using Engine;

/// <summary>A toggle that shows some objects while it is on and others while it is off.</summary>
public class UI_Toggle : Toggle
{
    [Optional] public List<SceneObject?> m_objectsWhenToggling = [];
    [Optional] public List<SceneObject?> m_objectsWhenUntoggling = [];

    public IReadOnlyList<SceneObject?> ObjectsWhenToggling => m_objectsWhenToggling;
    public IReadOnlyList<SceneObject?> ObjectsWhenUntoggling => m_objectsWhenUntoggling;

    public void ToggleObjectsActivity(bool isToggled)
    {
        foreach (var item in m_objectsWhenToggling)
            item.ShowIf(isToggled);
        foreach (var item in m_objectsWhenUntoggling)
            item.ShowIf(!isToggled);
    }

    protected override void WhenCreated()
    {
        ToggleObjectsActivity(IsOn);
        OnChange.Add(ToggleObjectsActivity);
    }
}
