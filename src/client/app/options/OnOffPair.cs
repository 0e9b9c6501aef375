using Engine;

/// <summary>Shows one of two objects: for a switch that is on or off, or for one of several buttons.</summary>
public sealed class OnOffPair : BComponent
{
    public SceneObject On;
    public SceneObject Off;

    public void Show(bool isOn) => (On.Active, Off.Active) = (isOn, !isOn);
}

public static class OnOffPairs
{
    /// <summary>Lights one button of a row, and none when there is no such one.</summary>
    public static void Show(this OnOffPair[] row, int selected)
    {
        for (var i = 0; i < row.Length; i++)
            row[i].Show(i == selected);
    }
}
