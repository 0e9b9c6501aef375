/*
 * Keeps values in an array that covers only the grades from a lowest to a highest, both included.
 * The constructor fixes the span, and the indexers and Set turn a grade into a slot by subtracting
 * the lowest. Holds guards both ways in.
 */
namespace Brask.DataTypes;

public enum ItemGrades
{
    Grade01 = 1,
    Grade02 = 2,
    Grade03 = 3,
    Grade04 = 4,
    Grade05 = 5,
    Grade06 = 6,
    Grade07 = 7,
}

/// <summary>One value for each item grade of a span. Other grades read as empty and cannot be set.</summary>
public class CollectionByGrade<T>
{
    private readonly T?[] m_Array;
    private readonly sbyte m_MaxGrade;
    private readonly sbyte m_MinGrade;

    public CollectionByGrade(ItemGrades maxGrade, ItemGrades minGrade)
    {
        if (maxGrade < minGrade)
            throw new ArgumentException("maxGrade must be greater than minGrade");

        m_MaxGrade = (sbyte)maxGrade;
        m_MinGrade = (sbyte)minGrade;
        // Both ends count: grades 3 to 5 give three slots, and grade 4 lies in slot 1.
        m_Array = new T[m_MaxGrade - m_MinGrade + 1];
    }

    public T? this[int grade] => Holds(grade) ? m_Array[grade - m_MinGrade] : default;

    public T? this[ItemGrades grade] => this[(int)grade];

    public void Set(int grade, T value)
    {
        // Reading outside the span gives the default, but writing there throws.
        if (!Holds(grade))
            throw new IndexOutOfRangeException("the following conditions must be satisfied, (MinGrade <= grade <= MaxGrade)");
        m_Array[grade - m_MinGrade] = value;
    }

    public void Set(ItemGrades grade, T value) => Set((int)grade, value);

    private bool Holds(int grade) => grade >= m_MinGrade && grade <= m_MaxGrade;
}
