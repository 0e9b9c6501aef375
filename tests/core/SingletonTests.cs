namespace Tests.Core;

public class SingletonTests
{
    private sealed class Fragile : Singleton<Fragile>
    {
        public static int Made;

        public Fragile()
        {
            if (++Made == 1)
                throw new InvalidOperationException("not yet");
        }
    }

    [Fact]
    public void A_failed_first_use_is_tried_again()
    {
        Assert.ThrowsAny<Exception>(() => Fragile.instance);
        Assert.Same(Fragile.instance, Fragile.instance);
        Assert.Equal(2, Fragile.Made);
    }
}
