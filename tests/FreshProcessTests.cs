/*
 * Checks both directions of the child process runner: a body that throws must surface in the
 * parent's failure message, and number formatting must ignore the German locale that Start sets.
 */
namespace Tests;

public class FreshProcessTests
{
    [Fact]
    public void A_body_that_throws_fails_the_test_with_its_message()
    {
        var failure = Assert.ThrowsAny<Exception>(() => FreshProcess.Run(Throws));
        Assert.Contains("the reason", failure.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Every_thread_writes_numbers_the_same_on_a_machine_with_other_habits() => FreshProcess.Run(WritesNumbers);

    private static void WritesNumbers()
    {
        var written = $"{1.5}";
        var thread = new Thread(() => written += $" {1.5}");
        thread.Start();
        thread.Join();
        // Under a comma culture either half would read 1,5.
        Assert.Equal("1.5 1.5", written);
    }

    private static void Throws() => throw new InvalidOperationException("the reason");
}
