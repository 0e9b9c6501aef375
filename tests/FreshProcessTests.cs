namespace Tests;

public class FreshProcessTests
{
    [Fact]
    public void A_body_that_throws_fails_the_test_with_its_message()
    {
        var failure = Assert.ThrowsAny<Exception>(() => FreshProcess.Run(Throws));
        Assert.Contains("the reason", failure.Message, StringComparison.Ordinal);
    }

    private static void Throws() => throw new InvalidOperationException("the reason");
}
