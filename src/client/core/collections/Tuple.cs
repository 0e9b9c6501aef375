/// <summary>A pair that can be changed; two are equal only when they are the same object.</summary>
public class Tuple<T1, T2>(T1 item1, T2 item2)
{
    public Tuple() : this(default!, default!)
    {
    }

    public T1 Item1 { get; set; } = item1;
    public T2 Item2 { get; set; } = item2;
}

/// <inheritdoc cref="Tuple{T1, T2}"/>
public class Tuple<T1, T2, T3>(T1 item1, T2 item2, T3 item3)
{
    public Tuple() : this(default!, default!, default!)
    {
    }

    public T1 Item1 { get; set; } = item1;
    public T2 Item2 { get; set; } = item2;
    public T3 Item3 { get; set; } = item3;
}

/// <inheritdoc cref="Tuple{T1, T2}"/>
public class Tuple<T1, T2, T3, T4>(T1 item1, T2 item2, T3 item3, T4 item4)
{
    public Tuple() : this(default!, default!, default!, default!)
    {
    }

    public T1 Item1 { get; set; } = item1;
    public T2 Item2 { get; set; } = item2;
    public T3 Item3 { get; set; } = item3;
    public T4 Item4 { get; set; } = item4;
}
