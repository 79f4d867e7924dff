-- Teacher 7 has course 30 on Monday at 8:00 and course 31 at 10:00; 9:00 is free. Each lesson lasts 50 minutes.
INSERT INTO WeekTimeDay (ID, WeekTime, WeekDay) VALUES (1, 1, 1), (2, 1, 2), (3, 1, 3), (4, 1, 4), (5, 1, 5);
INSERT INTO WeekTimeHour (ID, WeekTimeDay, Name, WeekHour, SecondFrom, SecondTo)
  SELECT 10 * ID + Hour, ID, Hour, 256 * (ID - 1) + Hour - 1, 3600 * (7 + Hour), 3600 * (7 + Hour) + 3000
  FROM WeekTimeDay, (SELECT 1 AS Hour UNION SELECT 2 UNION SELECT 3);
INSERT INTO Course (ID, ScheduleID, Teacher, WeekFrequency, WeekOffset) VALUES (30, 300, 7, 1, 0), (31, 310, 7, 1, 0);
INSERT INTO CourseSchedule (ID, Course, WeekHour) VALUES (300, 30, 0), (310, 31, 2);

-- Class 4A has two students. The courses have no classes, unless a test adds them.
INSERT INTO KwotelClass (ID, Abbreviation, Schoolyear, Leerjaar) VALUES (4, '4A', 2024, 4);
INSERT INTO Class (ID, Abbreviation, ValidFrom) VALUES (40, '4A', '2024-09-01');
INSERT INTO Student (ID, Name, FirstName, ValidFrom) VALUES
  (21, 'Peeters', 'Ann', '2024-09-01'), (22, 'Peeters', 'Ann', '2024-09-01');
INSERT INTO StudentClass (ID, Student, KwotelClass, ValidFrom) VALUES (1, 21, 4, '2024-09-01'), (2, 22, 4, '2024-09-01');

-- A note, a trip, and a trip that also marks the lessons of teachers who stay behind.
INSERT INTO InfoCategory (ID, Options) VALUES (1, 1), (2, 4), (3, 132);
INSERT INTO AbsentType (ID, State) VALUES (1, 3), (2, 1);
