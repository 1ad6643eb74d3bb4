/*
 * Lays children out as a grid of equal cells. Shape turns a number of children into columns and
 * rows, and both the content size and Place rely on it. Place recounts a flexible grid that fills
 * by columns from the height, aligns the used area in the room, then gives each child its cell.
 * Rows are counted downwards and y is negated only when a child is placed.
 */
using System.Numerics;

namespace Engine;

public enum GridCorner { UpperLeft, UpperRight, LowerLeft, LowerRight }

public enum GridAxis { Horizontal, Vertical }

public enum GridConstraint { Flexible, FixedColumnCount, FixedRowCount }

/// <summary>Children in cells of one size, filled row by row or column by column from a corner.</summary>
public sealed class GridLayoutGroup : LayoutGroup
{
    Vector2 cellSize = new(100, 100);
    Vector2 spacing;
    GridCorner startCorner;
    GridAxis startAxis;
    GridConstraint constraint;
    int constraintCount = 2;

    public Vector2 CellSize
    {
        get => cellSize;
        set => Set(ref cellSize, value);
    }

    public Vector2 Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    public GridCorner StartCorner
    {
        get => startCorner;
        set => Set(ref startCorner, value);
    }

    public GridAxis StartAxis
    {
        get => startAxis;
        set => Set(ref startAxis, value);
    }

    public GridConstraint Constraint
    {
        get => constraint;
        set => Set(ref constraint, value);
    }

    public int ConstraintCount
    {
        get => constraintCount;
        // At least 1, because Shape divides by it.
        set => Set(ref constraintCount, Math.Max(value, 1));
    }

    public override float ContentWidth
    {
        get
        {
            var count = GetChildren().Count;
            // Without a limit, as many columns as make the grid about as wide as high.
            var columns = constraint == GridConstraint.Flexible ? (int)MathF.Ceiling(MathF.Sqrt(count)) : Shape(count, 0).Columns;
            return Padding.Width + Extent(columns, cellSize.X, spacing.X);
        }
    }

    public override float ContentHeight(float width) => Padding.Height + Extent(Shape(GetChildren().Count, width).Rows, cellSize.Y, spacing.Y);

    protected override void Place(List<RectTransform> items, Vector2 size)
    {
        var (columns, rows) = Shape(items.Count, size.X);
        if (constraint == GridConstraint.Flexible && startAxis == GridAxis.Vertical)
        {
            // A height of 320 without padding holds 3 rows of 100 with gaps of 10, so 7 children
            // need 3 columns.
            rows = Math.Max(1, Fitting(size.Y - Padding.Height, cellSize.Y, spacing.Y));
            columns = (items.Count + rows - 1) / rows;
            // Limited only after the division, since without children rows becomes 0 here.
            rows = Math.Min(rows, items.Count);
        }
        var used = new Vector2(Extent(columns, cellSize.X, spacing.X), Extent(rows, cellSize.Y, spacing.Y));
        // A grid larger than its room makes the rest negative, so it hangs over on the sides that
        // the alignment leaves open.
        var start = new Vector2(
            Padding.Left + (size.X - Padding.Width - used.X) * Alignment.Across(),
            Padding.Top + (size.Y - Padding.Height - used.Y) * Alignment.Down());
        for (var i = 0; i < items.Count; i++)
        {
            var (column, row) = startAxis == GridAxis.Horizontal ? (i % columns, i / columns) : (i / rows, i % rows);
            // Mirrored within the used columns: of 3, column 0 becomes 2, and an unfinished row
            // keeps to the right.
            if (startCorner is GridCorner.UpperRight or GridCorner.LowerRight) column = columns - 1 - column;
            if (startCorner is GridCorner.LowerLeft or GridCorner.LowerRight) row = rows - 1 - row;
            var at = start + new Vector2(column, row) * (cellSize + spacing);
            items[i].Place(new(at.X, -at.Y), cellSize);
        }
    }

    (int Columns, int Rows) Shape(int count, float width)
    {
        if (count == 0) return (0, 0);
        if (constraint == GridConstraint.FixedRowCount)
        {
            // Seven children in 3 rows take 3 columns, rounded up; two children with a limit of 5
            // take 2 rows and 1 column.
            var rows = Math.Min(constraintCount, count);
            return ((count + constraintCount - 1) / constraintCount, rows);
        }
        var across = constraint == GridConstraint.FixedColumnCount
            ? constraintCount
            : Math.Max(1, Fitting(width - Padding.Width, cellSize.X, spacing.X));
        // No more columns than children, so that alignment moves only what is filled.
        return (Math.Min(across, count), (count + across - 1) / across);
    }

    /// <summary>
    /// One gap is added to the room because n cells have only n - 1 gaps: 320 with cells of 100 and
    /// gaps of 10 gives 330 / 110 = 3. The .001 keeps rounding from losing a cell that just fits.
    /// </summary>
    static int Fitting(float room, float cell, float gap) => cell + gap <= 0 ? int.MaxValue : (int)((room + gap + .001f) / (cell + gap));

    static float Extent(int count, float cell, float gap) => count == 0 ? 0 : count * cell + (count - 1) * gap;
}
