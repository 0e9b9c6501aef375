/*
 * Plays two curves from a root object onto its child for a second, then checks one component
 * property and one part of the child's scale.
 */
using Engine;

namespace Tests.World;

public class CurveModifierTests : HostTest
{
    [Fact]
    public void Curves_change_any_property_of_the_objects_below()
    {
        var root = new SceneObject("Root");
        var lamp = new SceneObject("Lamp", root).Add<PointLight>();
        var curves = root.Add<AnimationCurveModifier>();
        // The arrays are matched by position; the empty type string addresses the scene object
        // itself.
        curves.m_curves = [Straight(), Straight()];
        (curves.m_paths, curves.m_typeStrings, curves.m_propertyNames) = (["Lamp", "Lamp"], [nameof(PointLight), ""], [nameof(PointLight.Range), "LocalScale.y"]);
        // Only the curve at index 1 takes the random factor, here fixed at 2: the scale ends at 8
        // * 2 = 16, the range at 8.
        curves.m_selectedIndex = [1];
        curves.m_valueRandomMin = curves.m_valueRandomMax = 2;
        curves.Play();
        Step();
        for (var time = 0.0; time < 1; time += Frame)
            Step();

        Assert.Equal((8, new(1, 16, 1)), (lamp.Range, lamp.Owner.LocalScale));
    }

    private static Curve Straight() => new((0, 4), (0.5f, 8));
}
