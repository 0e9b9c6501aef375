/*
 * Checks that a View maps points between world and picture and back, for both kinds of projection,
 * and which way its axes run.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class ViewTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Points_of_the_world_and_of_the_picture_meet(bool perspective)
    {
        var view = new View();
        view.LookAt(new(3, 10, -8), new(0, 1, 0));
        if (perspective)
            view.SetPerspective(40, 16f / 9);
        else
            view.SetParallel(12, 16f / 9);

        var point = new Vector3(1.5f, 0.5f, 2);
        var seen = view.WorldToViewport(point);
        Assert.True((view.ViewportToWorld(seen) - point).Length() < 0.001f);

        var (origin, direction) = view.RayThrough(new(seen.X, seen.Y));
        // The length of the cross product is the distance of the point from the ray, times the
        // length of the direction.
        var aside = Vector3.Cross(point - origin, direction).Length();
        Assert.True(aside < 0.001f);
    }

    [Fact]
    public void Right_is_right_and_up_is_up()
    {
        var view = new View();
        view.Place(Vector3.Zero, Quaternion.Identity);
        var seen = view.WorldToViewport(new(1, 1, 5));
        // The middle of the picture is 0.5, so larger means right and up; Z is the depth in front
        // of the camera, here 5.
        Assert.True(seen is { X: > 0.5f, Y: > 0.5f, Z: 5 });
    }
}
