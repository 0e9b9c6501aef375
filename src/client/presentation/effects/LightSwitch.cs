/*
 * Passes m_lightSwitch on to the point lights below when it differs from the state applied last.
 * SwitchLights may also be called directly and then applies it at once.
 */
using Engine;

/// <summary>Switches all lights below its object.</summary>
[Addition]
public sealed class LightSwitch : Component
{
    public bool m_lightSwitch;

    /// <summary>The state that was applied last.</summary>
    public bool m_preLightSwitch = true;

    public void SwitchLights()
    {
        using var scope = new ListPoolScope<PointLight>(out var lights);
        // Switching off deactivates the lights' objects, so a search without inactive ones could
        // not switch them on again.
        Owner.GetAllBelow(lights, inactiveToo: true);
        foreach (var light in lights)
            light.Enabled = light.Owner.Active = m_lightSwitch;
    }

    protected override void EachFrame()
    {
        if (m_lightSwitch == m_preLightSwitch)
            return;

        m_preLightSwitch = m_lightSwitch;
        SwitchLights();
    }
}
