namespace Engine;

/// <summary>Lets one of its toggles be on at a time.</summary>
[Addition]
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];

    /// <summary>The one that is on can be switched off again.</summary>
    public bool AllowsNone;

    /// <summary>The one that is on; missing when none is.</summary>
    public Toggle? Chosen => toggles.Find(static toggle => toggle.IsOn);

    internal bool MayGoOff(Toggle toggle) => AllowsNone || isSwitching || !toggles.Contains(toggle);

    internal void Add(Toggle toggle)
    {
        toggles.Add(toggle);
        if (toggle.IsOn)
            SwitchOthersOff(toggle, notify: true);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle chosen, bool notify)
    {
        if (isSwitching)
            return;

        isSwitching = true;
        for (var i = 0; i < toggles.Count; i++)
        {
            if (toggles[i] != chosen)
                toggles[i].Switch(false, notify);
        }
        isSwitching = false;
    }

    private bool isSwitching;
}
