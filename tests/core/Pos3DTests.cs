/*
 * Checks the vector helpers of Pos3D against results worked out by hand.
 */
namespace Tests.Core;

public class Pos3DTests
{
    [Fact]
    public void Distances_directions_and_texts()
    {
        // Dist2D leaves Y out: 3 in X and 4 in Z give 5, while Y adds 12 below and gives 13.
        Assert.Equal(5, Pos3D.Dist2D(new(0, 5, 0), new(3, -7, 4)));
        Assert.Equal(13, Pos3D.Dist3D(new(0, 5, 0), new(3, -7, 4)));
        Assert.Equal(new Pos3D(0.6f, 0, 0.8f), Pos3D.Normalize(new(3, 0, 4)));
        Assert.Equal(new Pos3D(0, 0, 1), Pos3D.Cross(new(1, 0, 0), new(0, 1, 0)));
        Assert.Equal(new Pos3D(1.5f, 0, -2), Pos3D.ParseVector("1.5:0:-2"));
        Assert.Equal("X : 1.3, Y : 0.0, Z : -3.0", new Pos3D(1.26f, 0, -3).ToString());
    }
}
