using Engine;

/// <summary>A drop-down list that lies over the pages, but below what asks the player something.</summary>
public class UI_DropdownEx : DropDown
{
    private const string ListLayer = "POPUP";

    protected override SceneObject CreateList(SceneObject template)
    {
        var list = base.CreateList(template);
        list.Get<Canvas>()!.Layer = ListLayer;
        return list;
    }
}
